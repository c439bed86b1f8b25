/*
 * Follows a business through unlocking, component upgrades, timed and instant upgrades and the
 * emptying of its safe, including calls that are delayed, refused or answered in vain. Tests set
 * up a state with Play, open the window with Manage, press its buttons and compare the entity, the
 * inventory and the placed building. A timed upgrade takes two calls, one that starts the timer
 * and a completion that raises the level, and several tests disturb the second. Relay interferes
 * with a named call, in most cases for the length of a using block, so whatever is pressed inside
 * happens while that call is still open.
 */
using System;
using System.Linq;
using System.Numerics;
using Tarnwick.Businesses;
using Tarnwick.Businesses.Components;
using Tarnwick.Economy;
using Tarnwick.Levels;
using Tarnwick.Shop;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups.Businesses;
using Tarnwick.UIManagement.Screens.Inventories;
using Utility.Exceptions;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.Business;

namespace Tarnwick.Tests.Businesses;

public sealed class BusinessTests : GameTest
{
    private static readonly Vector3 Yard = new(22.5f, 0, 9);

    private static BusinessEntity Bakery => Get<BusinessRepository>().Get("bus-bakery")!;

    [Fact]
    public void ThePlayerOpensTheBakeryGrowsItAndEmptiesItsSafe()
    {
        Play("have res-wood 18; have res-planks 4; have cur-money 300");
        Get<PlacedBusinesses>().Find(Bakery)!.Unlock();
        Manage();
        Press("Content/Build");
        RunUntil(() => Bakery.UpgradeTimer is not null);
        SkipTime(TimeSpan.FromSeconds(15));
        // Waits for the popup to come and then to go, so the window is opened again on a clear
        // screen.
        RunUntil(() => FindAll<BusinessUpgradeCompletedPopup>().Any());
        RunUntil(() => !FindAll<BusinessUpgradeCompletedPopup>().Any());
        Assert.Equal((1, 0L, "Stage1"), (Bakery.Level, Count("res-wood"), StageOf("bc-oven")));

        Manage();
        Assert.Equal("50.0%", Text("Content/Progress/Bar/Text"));
        Press("UpgradeComponent");
        RunUntil(() => Text("UpgradeComponent/Body/Text") == "next");
        // The button now reads next, so this press moves on to the other component and costs
        // nothing; the presses around it are the two upgrades.
        Press("UpgradeComponent");
        Press("UpgradeComponent");
        Press("UpgradeBusiness");
        Assert.Equal(("Stage2", "Stage2"), (StageOf("bc-counter"), StageOf("bc-oven")));
        Press("Window/Timed");
        RunUntil(() => Bakery.UpgradeTimer is not null);
        // Two components at 40 and the timed upgrade at 150 leave 70, the base for the amounts
        // below.
        Assert.Equal(300 - 40 - 40 - 150, Count("cur-money"));

        RestartGame(TimeSpan.FromMinutes(2));
        RunUntil(() => FindAll<BusinessUpgradeCompletedPopup>().Any());
        Assert.Equal((120f, 0f), (Bakery.Stats.Income, Bakery.UpgradeProgress));
        Teleport(Yard);
        Press("Till/Collect");
        RunUntil(() => Count("cur-money") > 70);
        // The lower bound is twice the income of 120, the upper one just short of five times.
        Assert.InRange(Count("cur-money") - 70, 240, 599);
    }

    [Fact]
    public void AnUpgradeThatEndsUnseenIsCelebratedInTheStreet()
    {
        Play("everything open; business bus-bakery 1 upgrading=5");
        // The open inventory holds the celebration back but not the upgrade: the level rises to 2
        // first, and the popup comes only on return to the street.
        OpenScreen<InventoryScreen>();
        SkipTime(TimeSpan.FromSeconds(6));
        RunUntil(() => Bakery.Level == 2);
        Seconds(1);
        Assert.Empty(FindAll<BusinessUpgradeCompletedPopup>());
        Get<ScreenManager>().OpenPrevious(animate: true);
        RunUntil(() => FindAll<BusinessUpgradeCompletedPopup>().Any());
    }

    [Fact]
    public void AnUpgradeThatEndsWhileAChapterLoadsIsCelebratedThere()
    {
        Play("everything open; business bus-bakery 1 upgrading=5");
        // Holds the completion until no level is active and releases it at the end of the block,
        // so it arrives in the middle of loading.
        using (Relay.Hold(Rpc.COMPLETE))
        {
            SkipTime(TimeSpan.FromSeconds(6));
            Get<LevelManager>().Restart();
            RunUntil(() => Get<LevelManager>().Active is null);
        }
        RunUntil(() => FindAll<BusinessUpgradeCompletedPopup>().Any());
    }

    [Theory]
    [InlineData(70)]
    [InlineData(9000)]
    public void TheSafePaysWhatItShows(int idle)
    {
        // 9000 is more than 128 times 70, yet both cases must fall into a range whose top is five
        // times its bottom, so the safe has to stop filling.
        Play($"have cur-money 0; business bus-bakery 1 idle={idle}");
        Teleport(Yard);
        int shown;
        using (Relay.Hold(Rpc.CLAIM))
        {
            Press("Till/Collect");
            // Read while the claim is still held: this is the amount the player sees on pressing,
            // and exactly this must be paid out.
            shown = Bakery.Safe.Yield[0].Amount;
        }
        RunUntil(() => Count("cur-money") > 0);
        Assert.InRange(shown, 70, 350);
        Assert.Equal((shown, 0), (Count("cur-money"), Bakery.Safe.Yield[0].Amount));
    }

    [Fact]
    public void AFailedCallCostsNothingAndAFailedCompletionIsRepeated()
    {
        Play("everything open; business bus-bakery 1 parts=2 bc-safe=1");
        var money = Count("cur-money");
        Manage();
        Relay.Refuse(Rpc.COMPONENT_UPGRADE);
        Press("UpgradeComponent");
        RunUntil(() => Texts().Contains("failed"));
        Assert.Equal(money, Count("cur-money"));

        Press("UpgradeBusiness");
        // Keeps the first call open while the second button is pressed. The instant upgrade must
        // then not be sent at all, or the player would pay twice.
        using (Relay.Hold(Rpc.UPGRADE))
        {
            Press("Window/Timed");
            Press("Window/Instant");
        }
        RunUntil(() => Bakery.UpgradeTimer is not null);
        Assert.Empty(Relay.Calls(Rpc.INSTANT_UPGRADE));

        // Completion is refused for as long as the block lasts, the extra frames included.
        // Afterwards the level must rise without any press, so the client has to repeat the call
        // by itself.
        using (Relay.Refuse(Rpc.COMPLETE))
        {
            SkipTime(TimeSpan.FromSeconds(25));
            RunUntil(() => Relay.Calls(Rpc.COMPLETE).Length > 0);
            Frames(5);
        }
        RunUntil(() => Bakery.Level == 2);
        // Only the timed upgrade was paid for; neither the refused component nor the repeated
        // completion may cost anything.
        Assert.Equal(money - 150, Count("cur-money"));
        TakeErrors();
    }

    [Fact]
    public void WhatTheServerDidShowsAlthoughItsReplyWasLost()
    {
        Play("everything open; business bus-bakery 1 parts=2 bc-oven=1");
        Manage();
        // The server carries out the upgrade but its reply never arrives, so the client has to
        // learn of the result in another way.
        using (Relay.Lose(Rpc.COMPONENT_UPGRADE))
        {
            Press("UpgradeComponent");
            RunUntil(() => StageOf("bc-oven") == "Stage2");
        }

        Press("UpgradeBusiness");
        using (Relay.Lose(Rpc.INSTANT_UPGRADE))
        {
            Press("Window/Instant");
            Find<BusinessUpgradeCompletedPopup>();
        }

        Assert.Equal(2, Bakery.Level);
        TakeErrors();
    }

    [Fact]
    public void ThePanelStaysWithTheComponentThatWasSelectedDuringACall()
    {
        Play("everything open");
        Manage();
        // The counter's upgrade is still open when Flowers is selected. Its late reply must change
        // the counter without pulling the panel back to it.
        using (Relay.Hold(Rpc.COMPONENT_UPGRADE))
        {
            Press("UpgradeComponent");
            Press("Tiles/*/Flowers");
        }
        RunUntil(() => StageOf("bc-counter") == "Stage2");
        Assert.Equal("Flowers", Text("Details/Name"));
        // The reward of a task can come while the panel is open.
        var price = Text("UpgradeComponent/*/Text");
        Wait(Get<ShopManager>().PurchaseAsync(new ShopOfferId("offer-money-1"), default));
        // The purchase brings in money, and the price text has to react without the component
        // being selected again.
        Assert.NotEqual(price, Text("UpgradeComponent/*/Text"));
        Press("UpgradeComponent");
        RunUntil(() => StageOf("bc-flowers") == "Stage1");
    }

    [Fact]
    public void TheServerRefusesWhatTheRulesForbid()
    {
        Play("everything open; business bus-bakery 1 bc-oven=2; business bus-diner 1 parts=2");
        var (service, repository) = (Get<BusinessService>(), Get<BusinessRepository>());
        var (diner, money) = (repository.Get("bus-diner")!, Count("cur-money"));
        Assert.False(Get<BusinessUpgradeableService>().Upgradeable(diner));
        // Calls the service directly, past the check above, so the refusal must come from the
        // server and surface as an RpcException.
        Assert.Throws<RpcException>(() => Wait(service.UpgradeAsync(diner, default)));
        Assert.Throws<RpcException>(() => Wait(service.UpgradeInstantAsync(Bakery, default)));
        Assert.Throws<RpcException>(() => Wait(service.ComponentUpgradeAsync(Bakery, ComponentOf("bc-oven"), default)));
        Assert.Throws<RpcException>(() => Wait(service.UpgradeAsync(repository.Get("bus-kiosk")!, default)));
        Assert.Equal(money, Count("cur-money"));
        TakeErrors();
    }

    /// <summary>
    /// An item the inventory does not hold counts as zero.
    /// </summary>
    private static long Count(string id) => Get<Inventory>().Entity.Find(id)?.Count ?? 0;

    private static BusinessComponentEntity ComponentOf(string id) => Bakery.Components.Values.First(component => component.Id.RecordId == id);

    /// <summary>
    /// Reads the stage from the placed building and not from the entity, so it tells what the
    /// player sees; null when no graphics are active.
    /// </summary>
    private static string? StageOf(string id) => Get<PlacedBusinesses>().Find(Bakery)!.Find(ComponentOf(id))!.ActiveGraphics?.Stage.Name;

    /// <summary>
    /// Returns only once the window's header is there, so callers can press its buttons straight
    /// away.
    /// </summary>
    private static void Manage()
    {
        Teleport(Yard);
        Press("Canvas/Manage");
        WaitFor("Window/Header");
    }
}
