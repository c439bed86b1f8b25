/*
 * Compares what a returning player sees with the same thing built from scratch.
 * TheTownIsAsAfterARestart sends the player off by one of the Ways, lets time pass, brings them
 * home and compares the scenery before and after a restart. APageIsAsIfOpenedAnew opens a page,
 * lets one of the Interruptions happen and compares it with its first sight. Both get a list of
 * changed paths and pass if AssertNothing finds it empty. A small choice of cases runs unless
 * COMING_BACK is "all".
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Gallery;
using Tarnwick.Ads;
using Tarnwick.Economy;
using Tarnwick.Players;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.Tests.Driving;

/// <summary>Whoever comes back finds everything as it should be. See the workbench's README for the whole comparison.</summary>
public sealed class ComingBackTests : GameTest
{
    /// <summary>
    /// Starts with a semicolon because it is joined to other lines of setup.
    /// </summary>
    private const string Rich = "; have cur-money 30000";

    private static readonly bool All = Environment.GetEnvironmentVariable("COMING_BACK") == "all";

    /// <summary>One that is open in each chapter.</summary>
    private static readonly string[] Heists = ["heist-depot", "heist-depot", "heist-depot", "heist-branch", "heist-cellar", "heist-vault", "heist-nest"];

    /// <summary>
    /// Ways to leave the town, by the name shown in the test case. They get the chapter, which only
    /// the heist needs.
    /// </summary>
    private static readonly Dictionary<string, Action<int>> Ways = new()
    {
        ["the street"] = _ => { },
        ["the drone"] = _ => Fly(),
        ["the map"] = _ => Drive(),
        ["the owl"] = _ =>
        {
            Fly();
            Go("OverviewScreen/Gacha", PlayerPlace.Gacha);
        },
        ["a heist"] = chapter =>
        {
            Drive();
            // Chapters count from 1 and the array from 0: chapter 4 takes index 3, "heist-branch".
            RunPlayer.Start(Heists[chapter - 1]);
        },
    };

    /// <summary>
    /// What happens to an open page. Afterwards it must look as it did at first, so whatever is
    /// opened here is closed again too.
    /// </summary>
    private static readonly Dictionary<string, Action> Interruptions = new()
    {
        ["a look into the shop"] = () =>
        {
            OpenScreen<ShopScreen>();
            PressKey(Key.Escape);
        },
        ["an advert"] = () =>
        {
            Get<AdsManager>().Show(AdPlacements.ConstructionSkip, null);
            Press("Interstitial/Collect");
        },
        ["new money"] = () =>
        {
            var money = Get<Inventory>().Entity.Find("cur-money")!;
            // The same sum as in Rich, so that a page opened poor should end up like one opened
            // rich.
            money.Count = 30000;
            Get<Inventory>().Entity.Update(money);
        },
    };

    /// <summary>
    /// Everything is 7 chapters by 5 ways, 35 journeys; the short list has 6, with each way at
    /// least once.
    /// </summary>
    public static TheoryData<int, string> Journeys => All
        ? Pairs(Enumerable.Range(1, 7), Ways.Keys)
        : new() { { 2, "the owl" }, { 3, "a heist" }, { 4, "the map" }, { 5, "a heist" }, { 6, "the street" }, { 7, "a heist" } };

    /// <summary>A variant of a view often shows another tab, a hint or a menu, which end when the player leaves.</summary>
    public static TheoryData<string, string> Pages
    {
        get
        {
            // These are the interruptions themselves, change with time and rewards, or need money to be opened.
            string[] others = ["ShopScreen", "FakeAdsScreen", "GameplayScreen", "RefuelPopup", "ClaimRewardPopup", "BusinessUpgradeCompletedPopup"];
            var whole = LiveView.FindAll().Select(view => view.Name).Where(name => name.EndsWith("Popup") || name.EndsWith("Screen")).Except(others);
            string[] share = ["DailyLoginPopup", "MailPopup", "GachaCatalogueInfoPopup", "BuyCurrencyPopup", "RaidScreen", "BusinessComponentsPopup"];
            // The short list gives 6 pages by 3 interruptions, 18 cases, and the menu below makes
            // it 19.
            var pages = Pairs(All ? whole : share, Interruptions.Keys);
            pages.Add("DronePanel.menu", "new money");
            return pages;
        }
    }

    /// <summary>
    /// A business grows, planks are cut and a boost ends meanwhile. After a restart, everything is built up anew from the server's state.
    /// </summary>
    [Theory]
    [MemberData(nameof(Journeys))]
    public void TheTownIsAsAfterARestart(int chapter, string place)
    {
        // Chapter 1 gets no line of its own; the game begins there.
        Play($"{(chapter > 1 ? $"chapter {chapter};" : "")} feature all; give res-wood 30; craft rec-planks 4; business bus-bakery 2 upgrading=20");
        Seconds(5);
        // The position is read only after GoHome, as both sights are taken from it later.
        GoHome();
        var home = PlayerPosition;
        Press("Booster/Button");
        Ways[place](chapter);
        // Has to outlast the upgrade, the planks and the boost, or the sights would differ by what
        // is still running.
        SkipTime(TimeSpan.FromSeconds(190));
        // A heist is left by the player's death; from the other places GoHome finds the way by
        // itself.
        if (place == "a heist") PlayerPawn.Kill();
        GoHome();
        var came = See(home);
        RestartGame();
        GoHome();
        AssertNothing(See(home).ChangesSince(came));
    }

    [Theory]
    [MemberData(nameof(Pages))]
    public void APageIsAsIfOpenedAnew(string name, string after)
    {
        var (run, view) = (GameRun, LiveView.FindAll().Find(view => view.Name == name)!);
        view.Show(Rich);
        Seconds(3);
        var anew = Sight.Take();
        // Paths that change with nobody doing anything, gathered from six looks over 1.8 seconds.
        // They are taken out below, since animations and clocks would otherwise count as
        // differences.
        var restless = new HashSet<string>();
        for (var i = 0; i < 6; i++)
        {
            Seconds(0.3f);
            restless.UnionWith(Sight.Take().ChangesSince(anew));
        }
        // Money can only arrive visibly where there was none, so the page is opened again in a new
        // run with 0. The comparison is still with the rich page.
        if (after == "new money")
        {
            run = new GameRun();
            view.Show("; have cur-money 0");
        }
        Interruptions[after]();
        Seconds(3);
        // The part of the name that paths contain: "MailPopup" gives "Mail", and "DronePanel.menu"
        // gives "DronePanel".
        var own = name.Split('.')[0].Replace("Popup", "").Replace("Screen", "");
        // Only the page itself and the counters are compared; the world behind them may move on.
        AssertNothing(Sight.Take().ChangesSince(anew).Except(restless).Where(path => path.Contains($"/{own}/") || path.Contains("/Counters/")));
        // Disposed before the errors are read, so that those from shutting down count too.
        run.Dispose();
        Assert.Empty(run.TakeErrors());
    }

    private static TheoryData<T, string> Pairs<T>(IEnumerable<T> first, IEnumerable<string> second)
    {
        var pairs = new TheoryData<T, string>();
        foreach (var one in first)
            foreach (var other in second) pairs.Add(one, other);
        return pairs;
    }

    private static void AssertNothing(IEnumerable<string> changes) => Assert.True(!changes.Any(), string.Join('\n', changes));

    /// <summary>
    /// Null from WayHome.Take means that the player has arrived; anything else is shown by the
    /// failing assertion.
    /// </summary>
    private static void GoHome() => Assert.Null(WayHome.Take(() => { }));

    private static Scenery See(Vector3 place)
    {
        // The same spot and the same wait before both looks, so that only the town's state can
        // differ.
        Teleport(place);
        Seconds(5);
        // An offer may have come up.
        GoHome();
        return Scenery.Watch();
    }

    private static void Fly() => Go("Town/Overview", PlayerPlace.Drone);

    /// <summary>
    /// The map is reached from the drone's view, so flying comes first.
    /// </summary>
    private static void Drive()
    {
        Fly();
        Go("OverviewScreen/Map", PlayerPlace.Map);
        Seconds(2);
    }

    private static void Go(string button, PlayerPlace place)
    {
        Press(button);
        // The press only starts the move. Waiting for OnTheWay to end keeps the next press from
        // coming too early.
        RunUntil(() => Get<PlayerPlaceService>() is { OnTheWay: false, Current: var current } && current == place);
    }
}
