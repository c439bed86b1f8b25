using System;
using System.Threading.Tasks;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Shop;
using Tarnwick.Server.Timers.Payloads.Requests;
using Tarnwick.Server.Timers.Payloads.Responses;
using Tarnwick.Utility.Constants;

namespace GameServer.Tests;

/// <summary>What the shop refuses to a client that calls it directly.</summary>
public class ShopRulesTests(DeveloperServer test) : IClassFixture<DeveloperServer>
{
    [Fact]
    public async Task NoCallBringsAnOfferBackBeforeItsTime()
    {
        using var player = await RichAsync();
        string[] once = ["offer-daily-chest", "offer-day-1", "offer-free-1", "offer-free-2", "offer-deal-1", "offer-pack-tools"];
        await RefusedAsync(player, "offer-free-2", "offer-deal-2", "offer-day-4");
        await BuyAsync(player, once);

        await player.CallAsync<ShopGetResponse>(ServerRpcConstants.Shop.OFFER_TRIGGER, once);
        await player.CallAsync<ShopGetResponse>(ServerRpcConstants.Shop.MODULE_REFRESH, new[] { "module-daily", "module-bundle" });
        Assert.Null((await player.CallAsync<ShopGetResponse>(ServerRpcConstants.Shop.PURCHASE_RESET, once)).Modules);
        foreach (var timer in new[] { "offer-daily-chest", "module-daily" })
            await player.RefusedAsync(ServerRpcConstants.Timers.COMPLETE, new UpdateTimerRequest { Id = timer });
        await RefusedAsync(player, [.. once, "offer-bundle"]);

        test.Server.Clock.Advance(TimeSpan.FromHours(4));
        await BuyAsync(player, "offer-free-1", "offer-free-2");
        await RefusedAsync(player, "offer-daily-chest");

        test.Server.Clock.Advance(TimeSpan.FromHours(69));
        await BuyAsync(player, "offer-daily-chest", "offer-bundle");
        await RefusedAsync(player, "offer-deal-1", "offer-pack-gear", "offer-bundle");
    }

    [Fact]
    public async Task AModuleDealsItsNextCardsOnItsOldRhythm()
    {
        using var player = await test.GuestAsync();
        Assert.Equal([0, 1, 2], (await GetAsync(player)).Modules!["module-daily"].CardIndexes);
        test.Server.Clock.Advance(TimeSpan.FromHours(54));
        Assert.Equal([3, 4, 5], (await GetAsync(player)).Modules!["module-daily"].CardIndexes);
        var timers = await player.CallAsync<UpdateTimerResponse>(ServerRpcConstants.Timers.LIST);
        Assert.InRange(timers.Timers["module-daily"].CompleteAt - timers.CurrentTime, 18 * 3600 - 60, 18 * 3600);
        test.Server.Clock.Advance(TimeSpan.FromHours(18));
        Assert.Equal([6, 0, 1], (await GetAsync(player)).Modules!["module-daily"].CardIndexes);
    }

    [Fact]
    public async Task ATimedOfferSellsOnlyWhileItRunsAndACatalogueOnlyItsLevelsStock()
    {
        using var player = await RichAsync();
        await RefusedAsync(player, "offer-timed", "offer-camp-12");
        await player.CallAsync<ShopGetResponse>(ServerRpcConstants.Shop.OFFER_TRIGGER, new[] { "offer-timed" });
        await BuyAsync(player, "offer-camp-1", "offer-camp-1", "offer-camp-1");
        await RefusedAsync(player, "offer-camp-1");

        test.Server.Clock.Advance(TimeSpan.FromHours(25));
        await RefusedAsync(player, "offer-timed");
        Assert.Equal(3, (await GetAsync(player)).Catalogs!["catalog-campaign"].Offers["offer-camp-1"]);
        await player.CallAsync<ShopGetResponse>(ServerRpcConstants.Shop.OFFER_TRIGGER, new[] { "offer-timed" });
        await BuyAsync(player, "offer-timed", "offer-camp-1");
    }

    static Task<ShopGetResponse> GetAsync(TestClient player) => player.CallAsync<ShopGetResponse>(ServerRpcConstants.Shop.GET, ShopGetRequest.Everything);

    static async Task BuyAsync(TestClient player, params string[] offers)
    {
        foreach (var id in offers) await player.CallAsync<PurchaseResponse>(BackendRpcConstants.Purchase, new PurchaseRequest { Id = id });
    }

    static async Task RefusedAsync(TestClient player, params string[] offers)
    {
        foreach (var id in offers) await player.RefusedAsync(BackendRpcConstants.Purchase, new PurchaseRequest { Id = id });
    }

    async Task<TestClient> RichAsync()
    {
        var player = await test.GuestAsync();
        await player.CallAsync<object>(BackendRpcConstants.Grant, new GrantCurrenciesRequest
        {
            Currencies = new() { ["cur-money"] = 9000, ["cur-goldcoin"] = 9000, ["cur-campaigncoin"] = 9000 },
        });
        return player;
    }
}
