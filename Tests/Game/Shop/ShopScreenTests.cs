/*
 * Buys in the shop as a player would and checks that each purchase is paid for and delivered once,
 * whatever interrupts it. Most tests start from the stock in Rich, open a page, press an offer,
 * wait with Settle or RunUntil and compare counts of items with calls recorded by Relay. Adverts
 * stands in for the advert a player watches, and SkipTime and RestartGame move the clock for daily
 * offers. Figures within a test build on each other, so changing a price or an earlier purchase
 * shifts the later sums.
 */
using System;
using System.Linq;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Players;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Shop;
using Tarnwick.Shop;
using Tarnwick.Tests.Ads;
using Tarnwick.UIManagement.Items;
using Tarnwick.UIManagement.Popups.ClaimReward;
using Tarnwick.UIManagement.Popups.ObtainMoreCurrency;
using Tarnwick.UIManagement.Popups.Refuel;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Utility.Constants;

namespace Tarnwick.Tests.Shop;

public sealed class ShopScreenTests : GameTest
{
    /// <summary>
    /// The starting stock from which the expected sums are worked out: 1000 money, 200 gold and no
    /// wood.
    /// </summary>
    private const string Rich = "feature shop; have cur-money 1000; have cur-goldcoin 200; have res-wood 0";

    [Fact]
    public void EveryWayToPayDeliversOnceAlsoOnADoubleClick()
    {
        Play(Rich);
        Press(Find<GameplayScreen>().ShopButton);
        Press("Tabs/Goods");
        Press("offer-wood");
        Frames(4);
        // The second click of a double click, sent to the same spot before the first purchase has
        // settled. One purchase costs 100 and brings 20 wood, so a double one would leave 800 and
        // 40.
        Click(Middle("offer-wood"));
        Settle();
        Assert.Equal((900, 20), (Count("cur-money"), Count("res-wood")));

        Press("cur-goldcoin");
        Settle();
        Assert.Contains(Texts("offer-gold-1"), text => text == "TODAY'S GIFT");
        Buy("offer-gold-1");
        Assert.Equal(250, Count("cur-goldcoin"));
        RunUntil(() => Texts("offer-gold-1").Any(text => text.Contains("next gift in 23", StringComparison.Ordinal)));
        // The gift is already taken, so this press only brings up the notice. It also adds nothing
        // to the purchase calls counted below.
        Press("offer-gold-1");
        RunUntil(() => Texts().Contains("one gift a day"));

        Press("Tabs/Daily");
        Press("offer-day-ad");
        Adverts.Watch();
        Settle();
        Assert.Equal(255, Count("cur-goldcoin"));
        Assert.Contains("CLAIMED", Texts("offer-claimed"));

        Press("Tabs/Offers");
        Buy("offer-pack-tools/Buy");
        // Clicks at the place of BuyAll right after the pack was bought. The pack alone takes 40
        // gold (255 to 215) and brings 40 wood (20 to 60).
        Click(Middle("BuyAll"));
        Settle();
        Assert.Equal((215, 60), (Count("cur-goldcoin"), Count("res-wood")));
        // Wood, gift, advert and pack make four calls, so neither extra click bought anything.
        Assert.Equal(4, Relay.Calls(BackendRpcConstants.Purchase).Length);

        Press("Tabs/Bank");
        // Leaves less than a minute on the gift's clock, so the countdown is seen running out and
        // the gift returns while the page stays open.
        SkipTime(TimeSpan.FromDays(1) - TimeSpan.FromSeconds(30));
        foreach (var price in (string[])["0m:1", "TODAY'S GIFT"])
            RunUntil(() => Texts("offer-gold-1").Any(text => text.Contains(price, StringComparison.Ordinal)));
    }

    [Theory]
    [InlineData("cur-money", "offer-money-1")]
    [InlineData("cur-goldcoin", "offer-gold-1")]
    public void ACounterInTheStreetLeadsToWhatSellsIt(string currency, string offer)
    {
        Play(Rich);
        Press(currency);
        Settle();
        Assert.True(CanPress((RectTransform)Shown(offer)!.Transform));
    }

    [Fact]
    public void ASecondPressOnAPopupBuysNothingBehindIt()
    {
        Play($"{Rich}; chapter 6; have cur-goldcoin 200");
        Press("cur-money");
        Settle();
        OpenPopup<ClaimRewardPopup>(new ClaimRewardPopupContext([new ItemContainer(new ItemId("cur-money"), 5)]));
        Press("ClaimReward/*/Claim");
        RunUntil(() => FindAll<ClaimRewardPopup>().Count == 0);
        // The popup has just closed, so this click lands on the offer that lay behind it and must
        // be swallowed.
        Click(Middle("offer-money-2"));
        Settle();
        Assert.Empty(Relay.Calls(BackendRpcConstants.Purchase));
        // The same offer can be bought a moment later, which shows that only the stray click was
        // ignored: 200 gold less 50 leave 150.
        Buy("offer-money-2");
        Assert.Equal(150, Count("cur-goldcoin"));
    }

    [Fact]
    public void ASecondPressOnARewardDoesNotBuyItsOffer()
    {
        Play($"{Rich}; offer offer-silent");
        OpenScreen<ShopScreen>().ScrollToModule("Module_SpecialOffers");
        // The name of the item's object is read from the card, since the path has to point at the
        // reward within the offer and not at its buy button.
        var cell = $"offer-silent/*/{Find<ShopCardPlaceholder>("offer-silent").Object.GetInChildren<ItemElement>()!.Object.Name}";
        Press(cell);
        Seconds(0.5f);
        Click(Middle(cell));
        Settle();
        Assert.Empty(Relay.Calls(BackendRpcConstants.Purchase));
    }

    [Fact]
    public void ChainsMoveOnAndFreeOffersComeBackWithTheClockAlsoOvernight()
    {
        Play($"{Rich}; business bus-bakery 1");
        OpenScreen<ShopScreen>();
        Buy("DailyChest");
        Assert.Equal(205, Count("cur-goldcoin"));
        RestartGame(away: TimeSpan.FromHours(1));
        OpenScreen<ShopScreen>();
        // An hour away has been taken off the chest's day, leaving just under 23 hours. The prefix
        // accepts any time from 22:50 to 22:59.
        Assert.StartsWith("22:5", Text("DailyChest/Price/Body/Text"));

        Press("Tabs/Daily");
        // The order matters: an offer of a chain can be bought only after the one before it has
        // made room.
        foreach (var offer in new[] { "offer-deal-1", "offer-deal-2", "offer-deal-3", "offer-free-1", "offer-free-2" }) Buy(offer);
        Assert.Null(Shown("offer-deal-3"));
        // The free offer has a wait of its own of about four hours, much shorter than the day of
        // the others.
        Assert.Contains(Texts("offer-claimed"), text => text.StartsWith("03:59:", StringComparison.Ordinal));
        Buy("offer-day-1");
        SkipTime(TimeSpan.FromHours(23.5));
        WaitFor("offer-free-1");
        WaitFor("offer-day-3");
        Press("Tabs/Offers");
        RunUntil(() => Texts("DailyChest").Contains("FREE"));

        RestartGame(away: TimeSpan.FromHours(24));
        OpenScreen<ShopScreen>();
        Press("Tabs/Daily");
        Buy("offer-day-1");
        // The daily offer is back after another day, but the finished chain of deals does not
        // start again.
        Assert.Null(Shown("offer-deal-1"));
    }

    [Fact]
    public void WhoeverWatchesAnAdvertGetsWhatWasOnShowWhenItBegan()
    {
        Play(Rich);
        OpenScreen<ShopScreen>();
        Press("Tabs/Daily");
        Press("offer-day-ad");
        RunUntil(() => Adverts.Showing);
        // The day changes while the advert is running. The 5 gold on show at its start must still
        // be paid, although the offer has left the page by then.
        SkipTime(TimeSpan.FromDays(1));
        Adverts.Watch();
        RunUntil(() => Count("cur-goldcoin") == 205);
        Assert.Null(Shown("offer-day-ad"));
        Assert.Null(Shown("Footer/Busy"));
    }

    [Fact]
    public void WhoeverHasLeftIsShownNoAdvertAndCanComeBackForIt()
    {
        Play($"{Rich}; have en-fuel 3");
        // Runs the same steps for the shop and the fuel popup. Each entry holds how to open the
        // place, the button for its advert and the way out.
        foreach (var (open, button, close) in ((Action, string, string)[])
        [
            (() => OpenScreen<ShopScreen>().ScrollToModule("Module_DailyOffers"), "offer-day-ad", "Footer/Back"),
            (() => OpenPopup<RefuelPopup>(), "Advert/Buy", "Refuel/*/Close"),
        ])
        {
            open();
            // The server's answer is held until the player has closed the place, so it arrives
            // when nobody is there to watch.
            using (Relay.Hold(BackendRpcConstants.PurchaseIntent))
            {
                Press(button);
                Seconds(0.2f);
                Press(close);
            }
            Settle();
            Assert.False(Adverts.Showing);
            open();
            Press(button);
            Adverts.Watch();
            Settle();
        }
        // Each round pays out once, on the second visit: the shop gives 5 gold and the popup fuel,
        // which makes two purchase calls.
        Assert.Equal((205, 2), (Count("cur-goldcoin"), Relay.Calls(BackendRpcConstants.Purchase).Length));
    }

    [Fact]
    public void ACounterDoesNotTurnThePageBehindAPopup()
    {
        Play(Rich);
        OpenScreen<ShopScreen>();
        Press("Tabs/Goods");
        OpenPopup<ObtainMoreCurrencyPopup>();
        Press("cur-money");
        Settle();
        // The wood is sold on the goods page, so seeing it means that the press on the counter did
        // not turn to another page.
        Assert.NotNull(Shown("offer-wood"));
    }

    [Fact]
    public void NoFailureLeavesTheCoverOrHidesWhatWasPaidFor()
    {
        Play(Rich);
        var failures = 0;
        Get<ShopManager>().OnPurchaseFailed += _ => failures++;
        OpenScreen<ShopScreen>();
        Press("Tabs/Goods");
        using (Relay.Refuse(BackendRpcConstants.Purchase))
        {
            Press("offer-wood");
            RunUntil(() => Texts().Contains("PURCHASE FAILED"));
            Settle();
        }
        // The refused purchase takes no money and reports one failure.
        Assert.Equal((1000, 1), (Count("cur-money"), failures));

        // The purchase stands although the refresh after it fails.
        using (Relay.Refuse(ServerRpcConstants.Inventory.LIST)) Buy("offer-wood");
        RunUntil(() => Count("res-wood") == 20);
        Assert.Equal(1, failures);

        using (Relay.Lose(BackendRpcConstants.Purchase)) Buy("offer-wood");
        // Two purchases have now gone through: 1000 less 200 leave 800, and twice 20 make 40. The
        // goods must arrive even though the client never got the reply.
        RunUntil(() => (Count("cur-money"), Count("res-wood")) == (800, 40), "the goods whose reply was lost");
        Assert.Null(Shown("Footer/Busy"));
        Assert.NotEmpty(TakeErrors());
    }

    [Fact]
    public void AFailedModuleRefreshIsRepeatedAndRequestsOfOneFrameShareACall()
    {
        Play();
        var (system, updates) = (Get<ShopSystem>(), 0);
        system.OnModulesUpdated += () => updates++;
        using (Relay.Refuse(ServerRpcConstants.Shop.MODULE_REFRESH))
        {
            // Three requests with one repeated id, all made before a frame passes, must go out as
            // one call naming each module once.
            foreach (var id in new[] { "module-daily", "module-bundle", "module-daily" }) system.UpdateModule(id);
            Seconds(0.5f);
        }
        RunUntil(() => updates == 1);
        // The refused call is sent again, so several may be recorded. Distinct shows that they all
        // carried the same two ids.
        Assert.Equal(["""["module-daily","module-bundle"]"""], Relay.Calls(ServerRpcConstants.Shop.MODULE_REFRESH).Distinct());
        Assert.NotEmpty(TakeErrors());
    }

    [Fact]
    public void TheBoosterAndTriggeredOffersSurviveARestartAndEveryListedOfferHasItsCard()
    {
        Play("feature shop tool-booster");
        Wait(Get<ShopManager>().PurchaseAsync(new ShopOfferId("offer-booster"), default));
        Get<ShopManager>().Trigger("offer-silent");
        Settle();
        RestartGame();
        Assert.True(Find<PlayerBooster>() is { Permanent: true, Active: true });
        OpenScreen<ShopScreen>();
        // Cards without an offer yield null, which OfType drops.
        Assert.Equal(["offer-silent"], FindAll<ShopCardPlaceholder>().Select(card => card.OfferEntity?.Id.Value).OfType<string>());

        var (shop, database) = (Get<ShopManager>(), Get<AssetManager>().Database);
        var listed = Get<ShopSystem>().ModuleCodex.Values.Where(module => module.Type != "Pack").SelectMany(module => module.Offers);
        // Follows each listed offer through its sequence too, because a later offer without a card
        // would only be missed once a player got that far.
        Assert.All(listed.SelectMany(id => shop.GetOfferSequenceIds(new ShopOfferId(id)).Append(id)), id => Assert.True(database.Contains($"card_{id}")));
    }

    /// <summary>
    /// The item is taken as present, so ask only for ids the repository holds, such as those named
    /// in Rich.
    /// </summary>
    private static int Count(string id) => (int)Get<ItemRepository>().Get<IItemEntity>(new ItemId(id))!.Count;

    /// <summary>
    /// A fixed wait, needed where a test shows that nothing happens, as there is no event to wait
    /// for.
    /// </summary>
    private static void Settle() => Seconds(1.2f);

    private static void Buy(string path)
    {
        Press(path);
        Settle();
    }
}
