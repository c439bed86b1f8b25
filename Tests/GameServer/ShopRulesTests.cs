/*
 * Drives the shop of a running server through remote calls and checks which purchases go through
 * as the server's clock moves on. Each test starts with a new player who holds plenty of three
 * currencies, so what is bought, and when, decides the outcome. BuyAsync and RefusedAsync make the
 * same purchase call with opposite expectations. ComeBackAsync moves the clock and replaces the
 * client, so a test has to go through _player for each call. The server and its clock are shared
 * by the tests of the class, so they count in hours passed and not in dates.
 */
using System;
using System.Threading.Tasks;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Shop;
using Tarnwick.Server.Timers.Payloads.Requests;
using Tarnwick.Server.Timers.Payloads.Responses;
using Tarnwick.Utility.Constants;

namespace GameServer.Tests;

/// <summary>What the shop refuses to a client that calls it directly.</summary>
public class ShopRulesTests(DeveloperServer test) : IClassFixture<DeveloperServer>, IAsyncLifetime
{
    /// <summary>
    /// xUnit makes a new instance for each test, so each one gets a player of its own on the shared
    /// server. ComeBackAsync needs the same id again to return to that player.
    /// </summary>
    private readonly string _device = $"device-{Guid.NewGuid()}";
    private TestClient _player = null!;

    public async Task InitializeAsync()
    {
        _player = await TestClient.SignInAsync(test.Server.Address, _device);
        await _player.CallAsync<object>(BackendRpcConstants.Grant, new GrantCurrenciesRequest
        {
            Currencies = new() { ["cur-money"] = 9000, ["cur-goldcoin"] = 9000, ["cur-campaigncoin"] = 9000 },
        });
    }

    public Task DisposeAsync()
    {
        _player.Dispose();
        return Task.CompletedTask;
    }

    [Fact]
    public async Task NoCallBringsAnOfferBackBeforeItsTime()
    {
        string[] once = ["offer-daily-chest", "offer-day-1", "offer-free-1", "offer-free-2", "offer-deal-1", "offer-pack-tools"];
        // offer-free-2 is refused here but bought just below, after the offers that stand before
        // it in the array, so the order of the array matters.
        await RefusedAsync("offer-free-2", "offer-deal-2", "offer-day-4");
        await BuyAsync(once);

        // Four ways to ask for a bought offer again: trigger it, refresh its module, reset the
        // purchase, complete its timer. None may help, so all six offers must still be refused
        // afterwards.
        await _player.CallAsync<ShopGetResponse>(ServerRpcConstants.Shop.OFFER_TRIGGER, once);
        await _player.CallAsync<ShopGetResponse>(ServerRpcConstants.Shop.MODULE_REFRESH, new[] { "module-daily", "module-bundle" });
        Assert.Null((await _player.CallAsync<ShopGetResponse>(ServerRpcConstants.Shop.PURCHASE_RESET, once)).Modules);
        foreach (var timer in new[] { "offer-daily-chest", "module-daily" })
            await _player.RefusedAsync(ServerRpcConstants.Timers.COMPLETE, new UpdateTimerRequest { Id = timer });
        await RefusedAsync([.. once, "offer-bundle"]);

        await ComeBackAsync(hours: 4);
        await BuyAsync("offer-free-1", "offer-free-2");
        await RefusedAsync("offer-daily-chest");

        // Together with the 4 hours above this makes 73, just over three days. The bundle can be
        // bought once, and its second purchase is refused.
        await ComeBackAsync(hours: 69);
        await BuyAsync("offer-daily-chest", "offer-bundle");
        await RefusedAsync("offer-deal-1", "offer-pack-gear", "offer-bundle");
    }

    [Fact]
    public async Task AModuleDealsItsNextCardsOnItsOldRhythm()
    {
        Assert.Equal("0, 1, 2", await CardsAsync());
        // 54 hours are two days and 6 hours, yet the module goes on with cards 3, 4, 5 and skips
        // none. The next change is due after 24 - 6 = 18 hours, so the rhythm still counts from
        // the first deal and not from this visit.
        await ComeBackAsync(hours: 54);
        Assert.Equal("3, 4, 5", await CardsAsync());
        var timers = await _player.CallAsync<UpdateTimerResponse>(ServerRpcConstants.Timers.LIST);
        // The minute of tolerance covers the real time that passes between the calls.
        Assert.InRange(timers.Timers["module-daily"].CompleteAt - timers.CurrentTime, 18 * 3600 - 60, 18 * 3600);
        await ComeBackAsync(hours: 18);
        Assert.StartsWith("6, ", await CardsAsync());

        async Task<string> CardsAsync() => string.Join(", ", (await GetAsync()).Modules!["module-daily"].CardIndexes);
    }

    [Fact]
    public async Task AnAdvertPaysOnceForWhatWasOnShowWhenItBegan()
    {
        // Both offers are begun on the first day and claimed on the next. Only the advert is still
        // honoured, once, and then even a new intent for it is refused.
        await BeginAsync("offer-day-ad");
        await BeginAsync("offer-day-1");
        await ComeBackAsync(hours: 24);
        await RefusedAsync("offer-day-1");
        await BuyAsync("offer-day-ad");
        await RefusedAsync("offer-day-ad");
        await _player.RefusedAsync(BackendRpcConstants.PurchaseIntent, Intent("offer-day-ad"));

        Task BeginAsync(string id) => _player.CallAsync<object>(BackendRpcConstants.PurchaseIntent, Intent(id));

        static PurchaseIntentRequest Intent(string id) => new() { Id = id, Sku = "" };
    }

    private Task<ShopGetResponse> GetAsync() => _player.CallAsync<ShopGetResponse>(ServerRpcConstants.Shop.GET, ShopGetRequest.Everything);

    private async Task BuyAsync(params string[] offers)
    {
        // Buys one after the other, and CallAsync fails the test at the first refusal.
        foreach (var id in offers) await _player.CallAsync<PurchaseResponse>(BackendRpcConstants.Purchase, new PurchaseRequest { Id = id });
    }

    private async Task RefusedAsync(params string[] offers)
    {
        foreach (var id in offers) await _player.RefusedAsync(BackendRpcConstants.Purchase, new PurchaseRequest { Id = id });
    }

    /// <summary>The token expires meanwhile, so the player signs in again.</summary>
    private async Task ComeBackAsync(int hours)
    {
        _player.Dispose();
        test.Server.Clock.Advance(TimeSpan.FromHours(hours));
        _player = await TestClient.SignInAsync(test.Server.Address, _device);
    }
}
