/*
 * Checks when shop offers pop up, what they sell and how the campaign store keeps its stock. Most
 * tests set the player's state with Play, trigger an offer or cause a shortage, and then press the
 * buttons of the popup. Pauses before an assertion that something is absent give an unwanted popup
 * or purchase time to show itself. Where the relay refuses a purchase, the logged errors are
 * taken, since the base class fails a test that leaves any.
 */
using System;
using System.Linq;
using Engine;
using Tarnwick.DeficitViewer;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Players;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Inventory;
using Tarnwick.Shop;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.ShopOffer;
using Tarnwick.UIManagement.Screens.CampaignShop;

namespace Tarnwick.Tests.Gacha;

public sealed class OfferTests : GameTest
{
    /// <summary>
    /// Looked up at each use, so a condition that is polled follows a change of screen.
    /// </summary>
    private static PopupsManager Popups => Get<ScreenManager>().Active!.Popups;

    [Fact]
    public void TriggeredOffersKeepASideButtonUntilTheyAreBoughtOrRunOut()
    {
        Play("everything open");
        foreach (var id in (string[])["offer-timed", "offer-special"])
        {
            Get<ShopManager>().Trigger(id);
            Press("ShopOffer/*/Close");
            WaitFor($"Offers/{id}");
        }
        // The side buttons have to outlast a restart. Five minutes are short enough for the timed
        // offer to be still running.
        RestartGame(TimeSpan.FromMinutes(5));

        Press("Offers/offer-special");
        // A refused purchase leaves the popup open, so Buy can be pressed again without going back
        // to the side button.
        using (Relay.Refuse(BackendRpcConstants.Purchase))
        {
            Press("ShopOffer/*/Buy");
            RunUntil(() => Texts().Contains("PURCHASE FAILED"));
        }
        TakeErrors();
        Press("ShopOffer/*/Buy");
        RunUntil(() => Popups.Empty);
        Assert.True(Get<ShopManager>().Purchased(new ShopOfferId("offer-special")));
        Assert.Null(Shown("Offers/offer-special"));

        Press("Offers/offer-timed");
        WaitFor("ShopOffer/*/Countdown");
        // The popup is open while the time runs out. It has to close by itself and take the side
        // button with it.
        SkipTime(TimeSpan.FromHours(1));
        RunUntil(() => Popups.Empty && Shown("Offers/offer-timed") is null);
    }

    [Fact]
    public void AnOfferWaitsUntilThePlayerStandsInTheTownAndIsForgottenWhenHeHasIt()
    {
        Play("everything open; have cur-goldcoin 100");
        var shop = Get<ShopManager>();
        // The first offer is still wanted after the run and must appear. The second is bought in
        // the meantime and must be dropped.
        foreach (var id in (string[])["offer-special", "offer-workshop-2"])
        {
            Teleport("Places/Market");
            HoldKey(Key.S, 0.5f);
            shop.Trigger(id);
            Seconds(0.5f);
            Press("Town/Overview");
            Seconds(1.2f);
            Press("OverviewScreen/Map");
            RunPlayer.Start("heist-depot");
            Seconds(4);
            // The offer was triggered in the town just before the map was opened, and it must not
            // cover the run.
            Assert.Empty(FindAll<ShopOfferPopup>());
            Press("Run/Leave");
            Press("Window/Finish");
            Press("Buttons/Back");
            if (id == "offer-workshop-2") Wait(shop.PurchaseAsync(new ShopOfferId(id), default));
            Press("OverviewScreen/Map");
            // An offer may appear once the flight to the overview is over, so the three seconds
            // are counted from there. Counted earlier, they could end before a popup was due.
            RunUntil(() => Get<PlayerPlaceService>() is { OnTheWay: false, Current: PlayerPlace.Drone });
            Seconds(3);
            if (id == "offer-workshop-2") Assert.Empty(FindAll<ShopOfferPopup>());
            else Press("ShopOffer/*/Close");
            Press("OverviewScreen/Close");
            WaitFor("Town/Overview");
        }
    }

    [Fact]
    public void WhatTheGameProposesDuringARunWaitsForTheTownAndComesOneByOne()
    {
        Play("everything open");
        OpenMap();
        RunPlayer.Start("heist-depot");
        // Both are triggered within the run and must later come in this order.
        foreach (var id in (string[])["offer-booster", "offer-workshop-2"]) Get<ShopManager>().Trigger(id);
        Seconds(3);
        Press("Run/Leave");
        Press("Window/Finish");
        Seconds(3);
        // Leaving the run is not enough: the offers still wait on the screen that follows it.
        Assert.Empty(FindAll<ShopOfferPopup>());
        Press("Buttons/Back");
        Press("OverviewScreen/Map");
        foreach (var title in (string[])["Endless booster", "Second worker"])
        {
            RunUntil(() => Texts().Contains(title));
            Seconds(1);
            // The second between the title and this check would let the next offer open on top, if
            // the queue did not hold it back until Close.
            Assert.Single(Popups.Active);
            Press("ShopOffer/*/Close");
        }
    }

    [Fact]
    public void WhatIsShortIsOfferedOnceAndSoIsTheMoneyForIt()
    {
        Play("everything open; have res-wood 0; have res-stone 0; have cur-money 0; have cur-goldcoin 10");
        // Both resources are short, but the wood offer is the one followed to the end.
        ItemContainer[] cost = [new(new ItemId("res-wood"), 5), new(new ItemId("res-stone"), 5)];
        Assert.True(Get<ResourceDeficitViewer>().ResourceInDeficit(cost));
        // There is no money for the wood, so this press opens the money offer above it. Buying
        // that closes one popup, and the wood can then be paid.
        Press("offer-wood/Buy");
        Press("offer-money-1/Buy");
        RunUntil(() => Popups.Active.Count() == 1);
        Press("offer-wood/Buy");
        RunUntil(() => Popups.Empty);
        Assert.Equal(20, Get<Inventory>().GetCount(cost[0]));
        // The wallet starts and ends at zero, so the money from the second popup went into the
        // wood.
        Assert.Equal(0, Get<EconomySystem>().Wallet!["cur-money"]);
    }

    [Theory]
    [InlineData("chapter 5", false)]
    [InlineData("chapter 5; heist heist-cellar", true)]
    [InlineData("chapter 6", true)]
    public void TheStoryBringsLargerAmountsOfMoney(string chapter, bool larger)
    {
        Play($"{chapter}; have cur-money 0");
        // The task about the cellar is claimed meanwhile, if it is done.
        Seconds(8);
        Assert.True(Get<ResourceDeficitViewer>().ResourceInDeficit([new ItemContainer(new ItemId("cur-money"), 5000)]));
        // The small offer is awaited first, so that a missing larger one means it is not sold and
        // not that the popup is still opening.
        WaitFor("offer-money-1/Buy");
        Assert.Equal(larger, Shown("offer-money-3/Buy") is not null);
    }

    [Fact]
    public void TheCampaignStoreSellsOutGrowsAndRefillsOvernight()
    {
        Play("everything open; have cur-campaigncoin 35; catalog catalog-campaign 35");
        OpenScreen<CampaignShopScreen>();
        Assert.Contains("Store LVL2 Required", Text("offer-camp-5/Unavailable"));
        // Each pass waits for the stock of 3, 2 and 1 before it buys, so a press comes after the
        // previous purchase has reached the label.
        for (var stock = 3; stock > 0; stock--)
        {
            RunUntil(() => Text("offer-camp-1/*/Stock") == $"Stock: {stock}");
            Press("offer-camp-1/*/Buy");
        }
        // The three purchases have raised the store to level 2, which announces the offer that was
        // locked at the start.
        Press("UnlockedFree/*/Continue");
        Assert.Contains("Out of Stock", Text("offer-camp-1/Unavailable"));
        Press("offer-camp-5/*/Buy");
        RunUntil(() => Texts().Contains("not enough campaign coins"));
        // The count is still the three purchases of the first offer, so the one that could not be
        // paid was turned down without a call to the server.
        Assert.Equal(3, Relay.Calls(BackendRpcConstants.Purchase).Length);

        SkipTime(TimeSpan.FromHours(24));
        WaitFor("offer-camp-1/*/Buy");
    }

    /// <summary>The prices are written anew every second.</summary>
    [Fact]
    public void APriceInTheCampaignStoreIsGreyWhileItCannotBePaid()
    {
        // With 70 in the catalog the fifth offer is unlocked, so its grey button comes from the
        // price. 15 coins pay the first offer once, but not twice.
        Play("everything open; have cur-campaigncoin 15; catalog catalog-campaign 70");
        OpenScreen<CampaignShopScreen>();
        Seconds(3);
        Assert.Equal((ButtonType.Yellow, ButtonType.Disabled), (Look("offer-camp-1"), Look("offer-camp-5")));
        Press("offer-camp-1/*/Buy");
        Seconds(3);
        Assert.Equal(ButtonType.Disabled, Look("offer-camp-1"));

        static ButtonType Look(string offer) => Shown($"{offer}/*/Buy")!.Get<DynamicButton>()!.ButtonType;
    }

    [Fact]
    public void SpaceTwiceInAHurryBuysOnce()
    {
        Play("everything open; catalog catalog-campaign 70");
        OpenScreen<CampaignShopScreen>();
        // The flag is set for this one press, and the finally block clears it even if the press
        // throws.
        UsesKeys = true;
        try
        {
            Press("offer-camp-1/*/Buy");
        }
        finally
        {
            UsesKeys = false;
        }
        // Eight frames later the purchase may still be under way, and a second Space must not
        // start another. The two seconds after it give a second call time to show up in the relay.
        Frames(8);
        PressKey(Key.Space);
        Seconds(2);
        Assert.Single(Relay.Calls(BackendRpcConstants.Purchase));
    }
}
