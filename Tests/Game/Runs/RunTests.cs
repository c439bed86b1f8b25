/*
 * Plays heists, raids and riots from start to payout and checks that what the player is shown
 * agrees with what is paid. A test sets up a state with Play, enters a level with Start, wins or
 * loses, and goes through the outcome popup with Leave, which waits until the game is out of the
 * level again. Count and Gear read the inventory, in several tests after RestartGame so that it is
 * loaded anew. Relay stages faults by refusing calls or losing their replies, for as long as its
 * using block or rule is in force.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Chests;
using Tarnwick.Core;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Levels;
using Tarnwick.Pawns.Combat;
using Tarnwick.ResourceNodes;
using Tarnwick.Server.Energies;
using Tarnwick.Tests.Ads;
using Tarnwick.Tutorial;
using Tarnwick.UIManagement.Popups.CityLevelEnded;
using Tarnwick.UIManagement.Popups.CityLevelInventory;
using Tarnwick.UIManagement.Popups.CityLevelObjective;
using Tarnwick.UIManagement.Popups.Refuel;
using Tarnwick.Worlds;
using static Workbench.RunPlayer;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants;

namespace Tarnwick.Tests.Runs;

public sealed class RunTests : GameTest
{
    private const string Depot = "heist-depot";
    private const string Money = "cur-money";
    private const string Gold = "cur-goldcoin";
    private const string Scrap = "res-scrap";
    private const string Fuel = "en-fuel";
    /// <summary>
    /// Both setups start without money and scrap, so a final count is what the run itself paid. The
    /// 15 gold are exactly the price of keeping a failed run's loot.
    /// </summary>
    private const string Poor = $"half the city; have {Money} 0; have {Scrap} 0; have {Gold} 15";
    private const string Fresh = $"everything open; have {Money} 0; have {Scrap} 0; have {Gold} 15";

    public enum Ending { Won, WonWithAdvert, LeftEarly }

    [Fact]
    public void LeavingTheProgramInARunIsAsked()
    {
        Play(Fresh);
        Start(Depot);
        PressKey(Key.Escape);
        Press("Exit/Leave");
        Press("Confirmation/*/Cancel");
        Assert.False(App.IsQuitting);
        Press("Exit/Leave");
        Press("Confirmation/*/Confirm");
        Assert.True(App.IsQuitting);
    }

    // The Docks' chest holds 50 money and a piece of gear, a crate 15 money, and a heap 6 scrap. Each objective pays 50 money.
    // The trunk holds 21 scrap, which a wreck on top of that exceeds.
    [Theory]
    [InlineData(Depot, Ending.Won, false, "65 money, 6 scrap, 1 gear", 165, 15)]
    [InlineData(Depot, Ending.Won, true, "65 money, 21 scrap, 1 gear", 165, 15)]
    [InlineData(Depot, Ending.WonWithAdvert, true, "74 money, 24 scrap, 1 gear", 174, 15)]
    [InlineData(Depot, Ending.LeftEarly, false, "0 money, 0 scrap, 0 gear", 0, 15)]
    [InlineData("raid-crowbar", Ending.WonWithAdvert, false, "74 money, 7 scrap, 1 gear", 174, 15)]
    public void TheServerGrantsWhatTheResultShows(string location, Ending ending, bool overflows, string kept, int money, int gold)
    {
        // In the heist's advert row the bonus raises the 65 looted money to 74, and the two
        // objectives add 100 that it leaves alone, hence 174. A full trunk cuts the scrap to 21
        // before the bonus, so the 24 in the end may exceed what the trunk holds.
        Play($"{(location == Depot ? Fresh : Poor)}; gear to-tool level=3");
        var gear = Gear();
        Start(location);
        Assert.Null(Shown("Resources/cur-money"));
        Loot(withWreck: overflows);
        Assert.Equal(overflows, Text("Run/Leave/Body/Text")!.Contains("FULL"));

        var won = ending is Ending.Won or Ending.WonWithAdvert;
        if (won) CompleteObjectives();
        Press("Run/Leave");
        Seconds(0.5f);
        var trunk = Shows("Resources");
        PressText(Texts("Window/Finish").Single());
        WaitFor("Outcome");
        Assert.Contains(won ? "Objective completed" : "Incomplete objectives", Text("Reason"));
        Assert.Equal(trunk, Shows("Resources"));
        Assert.Equal(won, Shown("Objectives/Reward") is not null && Text("Objectives/Reward")!.EndsWith(" 100", StringComparison.Ordinal));

        if (ending is Ending.WonWithAdvert) WatchAdvert();
        // The scrap is read from the panel after the bonus and then expected in the inventory. A
        // run that was left early still lists its trunk, as the comparison above shows, but grants
        // nothing, so there zeros are expected instead of the panel's numbers.
        var scrap = ending is Ending.LeftEarly ? 0 : Shows("Resources")[Scrap];
        var shown = ending is Ending.LeftEarly ? Describe(0, 0, 0) : Describe(Shows("Resources")[Money], scrap, won ? Shows("Gear").Values.Sum() : 0);
        Leave(ending is Ending.LeftEarly ? "Buttons/Back" : "Buttons/Claim");

        // Counting after a restart leaves out amounts that only the old session had in memory.
        RestartGame();
        Assert.Equal(kept, shown);
        Assert.Equal((Describe(money, scrap, won ? 1 : 0), gold), (Describe(Count(Money), Count(Scrap), Gear() - gear), Count(Gold)));
        Assert.Equal(location == Depot && won, Location(location).Completed);

        static string Describe(int money, int scrap, int gear) => $"{money} money, {scrap} scrap, {gear} gear";
    }

    [Theory]
    [InlineData(14)]
    [InlineData(15)]
    public void GoldKeepsTheResourcesOfAFailedRunButNoGear(int gold)
    {
        // The later gold entry replaces the 15 in Fresh. Keeping the loot costs 15: with 15 the
        // chest's 50 money stays and no gold is left, with 14 the purchase is turned down and the
        // gold is untouched. The chest's piece of gear is lost either way.
        Play($"{Fresh}; have {Gold} {gold}");
        var gear = Gear();
        Start(Depot);
        Find<Chest>().Open();
        RunUntil(() => Run.CollectedItems.Any());
        PlayerPawn.Kill();
        WaitFor("Outcome");
        Press("Loot/Keep");
        if (gold < 15) AwaitText("not enough gold");
        Leave(gold < 15 ? "Buttons/Back" : "Buttons/Claim");
        Assert.Equal(gold < 15 ? (0, 14, gear) : (50, 0, gear), (Count(Money), Count(Gold), Gear()));
    }

    [Fact]
    public void AHeistLeadsFromItsMarkerBackToTheMapAndTheBoughtBonusCounts()
    {
        Play(Fresh);
        OpenMap();
        ClickDistrict("Docks");
        Press($"Location_{Depot}/Panel/Content");
        Press("Terms/Start");
        var pressed = WallClock.UtcNow;
        AwaitArrival();
        Assert.InRange((WallClock.UtcNow - pressed).TotalSeconds, 0, 2);
        WalkTo(PositionOf("Crate1"), within: 1.5f);
        RunUntil(() => Run.CollectedItems is [_]);
        CompleteObjectives();
        Press("Window/Finish");
        Press("Ways/Offer");
        Press("ShopOffer/*/Buy");
        WaitFor("Resources/BonusActivated");
        Leave("Buttons/Claim");
        // The bought bonus turns the crate's 15 money into 17, and the objectives add 100.
        Assert.Equal((117, WorldState.Opened), (Count(Money), Get<WorldManager>().World.State));

        Seconds(5);
        Press("OverviewScreen/Map");
        Seconds(3);
        Press("OverviewScreen/Close");
        WaitFor("Town/Gear");
        Seconds(2);
        Assert.NotNull(Shown("Resources/cur-money"));
        WalkTo("Places/Crossroads");
    }

    [Fact]
    public void TheLessonPointsAtTheFinishButNeverAtALossAndEndsWithTheFirstWin()
    {
        const string Hand = "Window/Finish/Pointer/Guide";
        Play($"{Fresh}; tutorial lesson-run-finish step=0");
        Start(Depot);
        Press("Run/Leave");
        WaitFor("Window/Finish");
        // The missing pointer proves something only after it has had time to appear.
        Seconds(1);
        Assert.Null(Shown(Hand));
        Press("Window/Close");
        CompleteObjectives();
        WaitFor(Hand);
        Press("Window/Finish");
        Leave("Buttons/Claim");
        Assert.True(Get<TutorialService>().GetSequence("lesson-run-finish")!.Completed);
    }

    [Fact]
    public void TheClockWarnsAndBustsAndAnOpenTrunkLeadsToOneResult()
    {
        Play(Fresh);
        Start(Depot);
        Break("Crate1");
        Teleport("Getaway/Start");
        var bar = Find<CityLevelObjectiveProgressBar>().FillImage;
        var calm = bar.Color;
        RunUntil(() => Shown("Run/Alarm") is not null, within: 180);
        Assert.NotEqual(calm, bar.Color);
        Assert.InRange(bar.FillAmount, 0.12f, 0.15f);

        Press("Run/Leave");
        Press("Window/Close");
        // The alarm is already on, and 31 more seconds are enough to run out the clock. The window
        // that was opened and closed just before must not lead to a second outcome popup.
        SkipTime(TimeSpan.FromSeconds(31));
        Seconds(3);
        Assert.Single(FindAll<CityLevelEndedPopup>());
        Assert.Equal(("Heist Failed", null), (Text("Outcome"), Shown("Run/Alarm")));
        AwaitText("You got busted");
        Leave("Buttons/Back");

        Start(Depot);
        Assert.Equal(["0/6", "0/1"], Texts("Tiles"));
        PlayerPawn.Kill();
        AwaitText("You got busted");
        Leave("Buttons/Back");
        Assert.True(PlayerPawn.Alive);
    }

    [Theory]
    [InlineData("riot", true)]
    [InlineData(Depot, false)]
    public void OnlyAPlayerWhoWasTooWeakIsToldSo(string location, bool tooWeak)
    {
        Play($"{Fresh}; riot city-0-dis-3");
        Start(location);
        PlayerPawn.Kill();
        WaitFor("Outcome");
        Assert.Equal(tooWeak, Texts("Lower/Advice").Any(text => text.Contains("of 130 combat power")));
    }

    [Fact]
    public void ARunWhoseTimeEndsWhileItLoadsIsBusted()
    {
        Play(Fresh);
        var supervisor = Get<Supervisor>();
        // Ends the run's timer in the moment it is created, while the level is still loading. The
        // handler has to be attached before Start, or it would miss the creation.
        supervisor.OnCreated += timer =>
        {
            if (timer.Id.Value == Location(Depot).LevelRecord.Id) supervisor.Complete(timer);
        };
        Start(Depot);
        AwaitText("You got busted");
    }

    [Theory]
    [InlineData("CityLevelEndedPopup")]
    [InlineData("CityLevelEndedPopup.rush")]
    public void WhatIsWonCanBeClaimedAsSoonAsItShows(string view)
    {
        Gallery.Entry.Named(view)!.Show();
        WaitFor("Buttons/Claim");
        Seconds(0.4f);
        Click(Middle("Buttons/Claim"));
        RunUntil(() => Shown("Buttons/Claim") is null, within: 0.5f);
    }

    [Fact]
    public void FailedClaimsLoseNothingAndPayNothingTwice()
    {
        Play(Poor);
        Start("raid-crowbar");
        Break("Crate1");
        CompleteObjectives();
        Press("Window/Finish");

        using (Relay.Refuse(Rpc.World.COMPLETE_RAID))
        {
            // The way back without the pay is offered only after the third failed claim, so the
            // button must be missing before each of the three.
            for (var attempt = 1; attempt <= 3; attempt++)
            {
                Assert.Null(Shown("Buttons/Back"));
                ClaimInVain();
            }
        }
        Assert.NotNull(Shown("Buttons/Back"));
        // Here the server books the raid and only its reply is lost, so the next claim reports the
        // raid again without being paid again. That next claim gets the report through and fails
        // at the objectives instead.
        using (Relay.Lose(Rpc.World.COMPLETE_RAID)) ClaimInVain();
        using (Relay.Refuse(Rpc.Objectives.CLAIM)) ClaimInVain();
        // The completion is confirmed by now, so the last claim has only the objectives left to
        // settle and must not add a report. The pay is 15 for the crate and 100 for the
        // objectives.
        var reports = Relay.Calls(Rpc.World.COMPLETE_RAID).Length;
        Leave("Buttons/Claim");
        Assert.Equal((115, reports), (Count(Money), Relay.Calls(Rpc.World.COMPLETE_RAID).Length));
        TakeErrors();
    }

    [Fact]
    public void RepliesThatStayLostMisleadNeitherTheNextRunNorTheMap()
    {
        Play(Fresh);
        Start(Depot);
        // The server opens the chest but the game doesn't hear of it. The next run must still find
        // the chest's content.
        using (Relay.Lose(Rpc.Chests.OPEN))
        {
            Find<Chest>().Open();
            Seconds(15);
        }
        PlayerPawn.Kill();
        Leave("Buttons/Back");

        Start(Depot);
        Find<Chest>().Open();
        RunUntil(() => Run.CollectedItems is not []);
        CompleteObjectives();
        Press("Window/Finish");
        // The server books the win although three claims seem to fail, so the heist is completed
        // on the map, and the restart brings 50 money from the chest and 100 from the objectives.
        using (Relay.Lose(Rpc.World.COMPLETE_HEIST))
            for (var attempt = 1; attempt <= 3; attempt++) ClaimInVain();
        Leave("Buttons/Back");
        Assert.True(Location(Depot).Completed);
        RestartGame();
        Assert.Equal(150, Count(Money));
        TakeErrors();
    }

    [Fact]
    public void WhenTheMapFailsToOpenThePlayerIsBackInTown()
    {
        Play($"{Fresh}; riot city-0-dis-3");
        Start("riot");
        PlayerPawn.Kill();
        using (Relay.Refuse(Rpc.World.LIST)) Leave("Buttons/Back");
        TakeErrors();
        WalkTo("Places/Crossroads");
    }

    [Fact]
    public void AGameOrServerThatDiesInARunCostsOnlyThatRun()
    {
        Play(Fresh);
        Start(Depot);
        Break("Crate1");
        RestartGame();
        Assert.Equal((0, false), (Count(Money), Get<LevelManager>().Active!.Entity is ICityLevelEntity));

        Start(Depot);
        Break("Crate1");
        RestartServer();
        Seconds(10);
        CompleteObjectives();
        Press("Window/Finish");
        Leave("Buttons/Claim");
        Assert.Equal((115, true), (Count(Money), Location(Depot).Completed));
        TakeErrors();
    }

    // Each objective pays 50 money and the crate 15. A riot has no loot, and its deadline passes while the game is closed.
    [Theory]
    [InlineData(Depot, 115)]
    [InlineData("raid-crowbar", 115)]
    [InlineData("riot", 100)]
    public void ARunThatIsWonWhenTheGameClosesIsPaidOnceWithoutTheBonus(string location, int money)
    {
        Play($"{(location == "raid-crowbar" ? Poor : Fresh)}; riot city-0-dis-3 left=300");
        Start(location);
        if (location != "riot") Break("Crate1");
        CompleteObjectives();
        Press("Window/Finish");
        WaitFor("Buttons/Claim");
        // The bonus is active but not yet claimed when the game closes, and the expected 115 is
        // the pay without it.
        if (location != "riot") WatchAdvert();
        var end = location switch { Depot => Rpc.World.COMPLETE_HEIST, "riot" => Rpc.World.COMPLETE_RIOT, _ => Rpc.World.COMPLETE_RAID };
        // During the first restart the replies to the completion are lost, so the server can know
        // of the win while the game doesn't. The second restart lets them through and has to
        // settle the win without paying it twice.
        using (Relay.Lose(end)) RestartGame(TimeSpan.FromHours(1));
        RestartGame();
        Assert.Equal((money, 15), (Count(Money), Count(Gold)));
        // Nothing is checked for the raid, the riot's district must be held and claimed, and the
        // heist must be completed.
        Assert.True(location == "raid-crowbar" || location == "riot" && Get<WorldRepository>().TryGet("city-0", "city-0-dis-3", out var held) && held.Claimed
            || Location(location).Completed);
        var calls = Relay.Calls(end).Length;
        RestartGame();
        Assert.Equal((money, calls), (Count(Money), Relay.Calls(end).Length));
    }

    [Theory]
    [InlineData(Depot, "heist-sidings")]
    [InlineData("riot", Depot)]
    [InlineData("raid-crowbar", "raid-crowbar")]
    public void NoRunStartsBeforeAWonOneIsPaid(string won, string next)
    {
        Play($"{(won == "raid-crowbar" ? Poor : Fresh)}; riot city-0-dis-3");
        Start(won);
        CompleteObjectives();
        Press("Window/Finish");
        string[] ends = [Rpc.World.COMPLETE_HEIST, Rpc.World.COMPLETE_RAID, Rpc.World.COMPLETE_RIOT];
        Relay.Rule = request => ends.Any(request.Calls) ? Relay.Answer(503) : Relay.Pass(request);
        for (var attempt = 1; attempt <= 3; attempt++) ClaimInVain();
        Leave("Buttons/Back");
        if (next == "raid-crowbar") SelectRaid(next);
        else OpenCard(next);
        // Starting a run first settles the one that was won. While that fails the start fails too;
        // once the calls pass, the same press pays the 100 money and leads into the level.
        Press("Start");
        AwaitText("Start Failed");
        Assert.Equal(0, Count(Money));

        Relay.Rule = Relay.Pass;
        TakeErrors();
        Press("Start");
        AwaitArrival();
        Assert.Equal(100, Count(Money));
    }

    [Fact]
    public void RunsInARowLeaveNoObjectsBehind()
    {
        Play(Fresh);
        OpenMap();
        var objects = new List<int>();
        for (var run = 1; run <= 4; run++)
        {
            Start(Depot);
            Break("Scrap1");
            Press("Run/Leave");
            Press("Window/Finish");
            Leave("Buttons/Back");
            SkipTime(TimeSpan.FromMinutes(1));
            Seconds(3);
            objects.Add(Scenes.All.Sum(scene => scene.GetAll<Transform>().Count));
        }
        // The first run is left out, as it may create objects that are kept for later ones. From
        // the second run to the last the count must not grow.
        Assert.Equal(objects[1], objects[^1]);
    }

    [Fact]
    public void ARiotHasOneObjectiveAndNoBonus()
    {
        Play($"{Fresh}; riot city-0-dis-3");
        Start("riot");
        // A riot yields no loot, so an item is added by hand. Otherwise the missing bonus offer
        // could simply be due to an empty trunk.
        Run.AddCollectedItem(Item(Scrap), 1);
        CompleteObjectives();
        Press("Window/Finish");
        WaitFor("Buttons/Claim");
        Assert.Equal(("Riot Finished", null), (Text("Outcome"), Shown("Ways")));
        Leave("Buttons/Claim");
        Assert.Equal((100, 1), (Count(Money), Relay.Calls(Rpc.World.CLAIM_RIOT).Length));
    }

    [Fact]
    public void WithoutFuelTheRefuelPopupHelpsAndARefusedStartCostsNothing()
    {
        Play($"{Fresh}; have {Fuel} 0");
        OpenCard(Depot);
        Press("Start");
        Press("Gold/Buy");
        // The refill costs 10 of the 15 gold, so the second purchase has to fail with the 5 that
        // are left.
        RunUntil(() => Text("Gauge/Text") == "30/30" && Count(Gold) == 5);
        Press("Gold/Buy");
        AwaitText("not enough gold");
        OpenScreen("Gameplay").Popups.CloseAll(animate: false);

        OpenCard(Depot);
        using (Relay.Refuse(Rpc.World.START_HEIST))
        {
            Press("Start");
            AwaitText("Server: Start Failed");
        }
        Assert.Equal(30, Get<EnergyManager>().Energies.Single().Count);
        TakeErrors();
        Press("Start");
        AwaitArrival();
        Assert.Equal(25, Get<EnergyManager>().Energies.Single().Count);
    }

    [Fact]
    public void ARushPaysWhatItShowsUntilTheFuelIsGone()
    {
        Play($"{Poor}; have {Fuel} 20; bought offer-bonus");
        OpenMap();
        Press("OverviewScreen/Raids");
        WaitFor("Raids/View");
        SelectRaid("raid-nest");
        RunUntil(() => Texts("InfoPopup") is ["Claim Magpie Heights"]);

        SelectRaid("raid-crowbar");
        using (Relay.Refuse(Rpc.World.RUSH_RAID))
        {
            Press("Rush");
            AwaitText("Server: Rush Failed");
        }
        TakeErrors();
        Press("Rush");
        WaitFor("Buttons/Claim");
        // Counted before the claim is pressed: the rush is already paid when its popup shows.
        Assert.Equal((100, 10), (Count(Money), Count(Scrap)));
        Assert.Equal(new() { [Money] = 100, [Scrap] = 10 }, Shows("Resources"));
        Press("Buttons/Claim");
        // The 20 fuel allow one rush. The refused one must not have used them up, and after the
        // paid one the rest is too little for another.
        Press("Rush");
        RunUntil(() => FindAll<RefuelPopup>() is [_]);
    }

    private static IItemEntity Item(string id) => Get<ItemRepository>().Get<IItemEntity>(new ItemId(id))!;

    private static int Count(string id) => (int)Get<Inventory>().GetCount(new ItemContainer(new ItemId(id), 0));

    private static int Gear() => Get<Inventory>().Entity.Items.Count(item => item is EquipmentItemEntity);

    /// <summary>
    /// Keyed by record id, so a panel that lists the same item in two cells throws here instead of
    /// hiding one of them.
    /// </summary>
    private static Dictionary<string, int> Shows(string panel) => Find<CityLevelLootedItemsPanel>(panel).Cells
        .ToDictionary(cell => cell.ItemEntity!.Id.RecordId, cell => cell.ItemContainer!.Amount);

    private static void AwaitText(string part) => RunUntil(() => Texts().Any(text => text.Contains(part, StringComparison.Ordinal)), part);

    private static void Loot(bool withWreck)
    {
        Find<Chest>().Open();
        Break("Crate1");
        // A boosted blow can fell both stages of the heap at once.
        Find<ResourceNode>("Scrap1").Damage(new DamageContext(PlayerPawn, 1000));
        Seconds(2);
        if (!withWreck) return;
        const string Wreck = "Templates/Nodes/Wreck";
        var template = Content.Get<SceneObject>(Wreck).Get<ResourceNode>()!;
        // The placed copy takes its id from the template, so the id is set before placing. The
        // template is shared content, so the id is taken off again or later copies would carry it
        // too.
        template.Id = "extra-wreck";
        Place(Wreck, new Vector3(6, 0, -4));
        template.Id = "";
        Break("Wreck");
    }

    private static void WatchAdvert()
    {
        Press("Ways/Advert");
        Adverts.Watch();
        WaitFor("Resources/BonusActivated");
        Assert.Null(Shown("Ways"));
    }

    private static void ClaimInVain()
    {
        Press("Buttons/Claim");
        AwaitText("The claim failed. Try again.");
        // The message gets time to vanish, or the next attempt could take the old one for its own.
        Seconds(4);
    }

    private static void Leave(string button)
    {
        Press(button);
        // A loaded level alone isn't enough, because the city level counts as loaded until it is
        // replaced. The active level has to be of another kind, and the map must have stopped
        // opening or closing.
        RunUntil(() => Get<LevelManager>() is { Loaded: true, Active.Entity: not ICityLevelEntity } && !Get<WorldManager>().Toggling);
        Seconds(2);
    }
}
