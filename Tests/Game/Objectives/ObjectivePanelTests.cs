/*
 * Plays the objective panel together with the tutorial's dialogue, its pointing hands and the
 * server's claims. Most tests load a save just before a named objective, some with its work
 * already done, and then check when the panel moves on to the next one. That depends on whether
 * the panel is visible, whether a line is still being spoken, and whether the player is following
 * a hand. The relay counts or refuses calls to the server, and TalkUntil clicks through the
 * dialogue to a given step. Many waits are tuned to the game's own delays, so a change to those
 * can break them.
 */
using System.Linq;
using Engine;
using Tarnwick.Drone;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Objectives;
using Tarnwick.Objectives.UI;
using Tarnwick.Players;
using Tarnwick.Tutorial;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Screens;
using Tarnwick.UIManagement.Screens.Workshop;
using Tarnwick.Utility.Showcases;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.Objectives;

namespace Tarnwick.Tests.Objectives;

public sealed class ObjectivePanelTests : GameTest
{
    private static ObjectiveService Service => Get<ObjectiveService>();
    private static ObjectivePanelUI Panel => Get<ObjectivePanelUI>();

    [Fact]
    public void RefusedReportsAndClaimsAreMadeUpForAndPayOnce()
    {
        Play();
        var coins = Panel.Objective!;
        using (Relay.Refuse(Rpc.UPDATE)) Assert.False(Wait(Service.Update(coins, 1, default)));
        // The refused report is not lost: its 1 and this 1 together give 2 of 3.
        Assert.True(Wait(Service.Update(coins, 1, default)));
        Assert.Equal("2/3", Text("Tile/Body/Progress/Text"));

        var refusal = Relay.Refuse(Rpc.CLAIM);
        // Neither report is awaited, so the second goes out while the first may still be under
        // way. Together they overshoot the target of 3, and still only one reward of 20 may arrive
        // in the end.
        Service.Update(coins, 1, default).Forget();
        Service.Update(coins, 5, default).Forget();
        RunUntil(() => Relay.Calls(Rpc.CLAIM).Any());
        // A second passes with the claim refused, to show that the objective is not taken as
        // claimed before the server agrees.
        Seconds(1);
        Assert.False(coins.Claimed);
        refusal.Dispose();
        RunUntil(() => Text("Tile/Body/Title") == "Clear the bakery door");
        Assert.Equal(20, Get<Inventory>().Entity.Find("cur-money")!.Count);
        TakeErrors();
    }

    [Fact]
    public void TheTaskSaysThatAFinishedHammerWaits()
    {
        Play("story before c1-tool; have cur-money 50; have res-scrap 12");
        Teleport("ToolBench/Zone");
        Press("ToolBench/*/Craft");
        Seconds(5);
        // Only the beginning is compared, since the remaining seconds depend on when the text is
        // read.
        Assert.StartsWith("0m:0", Text("Needs/Timer/Text"));
        WaitFor("ToolBench/*/Claim");
        Seconds(0.5f);
        Assert.Equal("claim", Text("Needs/Timer/Text"));
    }

    [Fact]
    public void AKeyEndsAShowcaseAsADragDoes()
    {
        Play();
        Press("Slot/Place/Tile");
        // A default request means that no showcase runs, so the test waits for one to begin before
        // the key can end it.
        RunUntil(() => Get<Showcase>().Request != default);
        HoldKey(Key.W, 0.3f);
        Assert.Equal(default, Get<Showcase>().Request);
    }

    [Fact]
    public void ACompletedObjectiveWaitsUntilThePanelShowsAndSurvivesARestart()
    {
        Play();
        // Two reasons hide the panel and only one is taken back, so it stays hidden. The objective
        // is completed but must not be claimed.
        Panel.Hide("one");
        Panel.Hide("two");
        Wait(Service.Complete(Panel.Objective!, default));
        Panel.Show("one");
        Seconds(4);
        Assert.Empty(Relay.Calls(Rpc.CLAIM));
        // After the restart nothing hides the panel any more, and the completion from before still
        // leads on to the next objective.
        RestartGame();
        RunUntil(() => Panel.Objective?.Id == "c1-crates");
    }

    [Fact]
    public void TheLineAboutAnObjectiveThatIsDoneEarlyIsHeardOut()
    {
        Play("chapter 3; story before c3-docks; district city-0-dis-1; lessons on; cutscene all");
        WaitFor("Dialogue");
        Seconds(8);
        // Eight seconds in, the task shows as done but no claim has been sent, because the line is
        // still open.
        Assert.Equal(("c3-docks", 0), (Panel.Objective!.Id, Relay.Calls(Rpc.CLAIM).Length));
        Assert.Contains("done", Texts("Tile"));
        RunUntil(() =>
        {
            // Each check also clicks the middle of the window, which moves the dialogue along
            // until the next objective comes.
            Click(Window.Size / 2);
            return Panel.Objective!.Id == "c3-diner";
        });
    }

    [Fact]
    public void WhoeverHasDoneATaskEarlyCanStillFollowItsHandToTheMap()
    {
        Play("chapter 3; story before c3-diner; district city-0-dis-1; business bus-diner 2; feature all; lessons on; cutscene all");
        TalkUntil("point-overview");
        Press("Town/Overview");
        WaitFor("OverviewScreen/Map");
        Press("OverviewScreen/Map");
        // Both conditions matter: the map must be the current place and the journey there must
        // have ended.
        RunUntil(() => Get<PlayerPlaceService>() is { OnTheWay: false, Current: PlayerPlace.Map });
        Seconds(4);
        ClickDistrict("Docks");
        Seconds(4);
        // The hand still leads to the mission although the task was done from the start; only the
        // way back lets the panel move on.
        Assert.NotNull(Shown("Location_Mission/*/Guide"));
        Press("OverviewScreen/Back");
        RunUntil(() => Panel.Objective!.Id == "c3-road");
    }

    [Fact]
    public void AHandThatIsPressedInTheLastMomentLeadsOnFromTheDroneToo()
    {
        Play("chapter 3; story before c3-diner; district city-0-dis-1; business bus-diner 2; feature all; lessons on; cutscene all");
        TalkUntil("point-overview");
        // The press is timed for the end of the pause in which the hand is still up, so a shorter
        // pause makes the assertion below fail.
        Seconds(6.2f);
        Assert.True(TryPress("Town/Overview"));
        RunUntil(() => Get<PlayerPlaceService>() is { OnTheWay: false, Current: PlayerPlace.Drone });
        Seconds(1);
        Assert.Equal("c3-diner", Panel.Objective!.Id);
        Assert.NotNull(Shown("Map/Pointer/Guide"));
    }

    [Fact]
    public void ADoneTaskWaitsForNoHandThatStandsElsewhereNorAfterATap()
    {
        Play("story before c1-scrap; have res-scrap 24; feature shop; lessons on; cutscene all");
        TalkUntil("point-safe");
        // The scrap is already owned, and the hand points to a place where the player is not, so
        // the panel moves on within three seconds.
        RunUntil(() => Panel.Objective!.Id == "c1-tool", within: 3);

        Find<TutorialSequence>("RubbleTalk").Play();
        Wait(Service.Complete(Panel.Objective!, default));
        TalkUntil("point-shop");
        Seconds(4);
        // This hand does hold the task back, for four seconds at least. The tap on the tile then
        // releases it.
        Assert.Equal("c1-tool", Panel.Objective!.Id);
        Press("Slot/Place/Tile");
        RunUntil(() => Panel.Objective!.Id == "c1-rubble", within: 3);
    }

    [Fact]
    public void AHandHoldsNothingUpWhenThePlayerHasReachedItsPlaceInAnotherWay()
    {
        Play("story before c1-oven; business bus-bakery 1; have cur-money 80; lessons on; cutscene all");
        TalkUntil("point-manage");
        // The player gets to the bakery without following the hand, which must then no longer
        // delay the next objective.
        Teleport("Bakery/Zone");
        Press("Manage");
        // The same button upgrades the counter, goes on to the oven and upgrades that.
        for (var press = 0; press < 3; press++) Press("UpgradeComponent");
        RunUntil(() => Panel.Objective!.Id == "c1-scrap", within: 3);
    }

    /// <summary>He looks around while the diner's builders are at work.</summary>
    [Fact]
    public void ATaskThatIsDoneWhileThePlayerFollowsAHandLetsHimGetThere()
    {
        Play("chapter 3; story before c3-diner; district city-0-dis-1; business bus-diner 1 upgrading=10; feature all; lessons on; cutscene all");
        TalkUntil("point-overview");
        Seconds(3);
        Press("Town/Overview");
        Press("OverviewScreen/Map");
        // The upgrade is still running when the save loads and ends while the player is on the way
        // to the map. The remaining hands must appear all the same.
        RunUntil(() => Panel.Objective!.Completed);
        WaitFor("Docks/*/Guide");
        Seconds(2);
        PressKey(Key.Space);
        WaitFor("Location_Mission/*/Guide");
    }

    [Fact]
    public void ATaskThatIsDoneAfterItsLineWaitsForNoHand()
    {
        Play("chapter 2; story before c2-wharf; feature all; lessons on; cutscene all");
        TalkUntil("point-overview");
        OpenScreen<SettingsScreen>();
        // The task is completed behind the settings page, after its line has been spoken, so the
        // hand from before must not hold it once the page closes.
        Wait(Service.Complete(Panel.Objective!, default));
        Get<ScreenManager>().OpenPrevious(animate: true);
        RunUntil(() => Panel.Objective!.Id == "c2-wear", within: 4);
    }

    [Fact]
    public void ADoneTaskWaitsForTheLessonThatFollowsItsLine()
    {
        Play("chapter 4; story before c4-freight; heist heist-freight; feature all; lessons on; cutscene all");
        TalkUntil("point-overview");
        // The heist is won in the save, so the task is done already; four seconds later it is
        // still current because the lesson after the line has yet to run.
        Seconds(4);
        Assert.Equal("c4-freight", Panel.Objective!.Id);
    }

    /// <summary>The red numbers invite him into a page just when a task is done.</summary>
    [Theory]
    [InlineData(0, "c1-crates")]
    [InlineData(2, "c1-wood")]
    public void OnAPageNothingIsClaimedAndNobodySpeaksUntilThePlayerIsBack(float seconds, string current)
    {
        Play("story before c1-crates; lessons on; cutscene all; tutorial lesson-c1-crates");
        Wait(Service.Complete(Panel.Objective!, default));
        Seconds(seconds);
        OpenScreen<SettingsScreen>();
        Seconds(6);
        Assert.Equal((current, null), (Panel.Objective!.Id, Shown("Dialogue")));
        Get<ScreenManager>().OpenPrevious(animate: true);
        WaitFor("Dialogue");
    }

    [Fact]
    public void TheStripFollowsTheInventoryAndATapShowsTheTarget()
    {
        Play("story before c1-bakery; have res-wood 18");
        RunUntil(() => Texts("Needs").Contains("18/18"));
        foreach (var part in (string[])["Tile/Body/Showcase", "Needs/Items/First/Item"])
        {
            // The last showcase is cleared first, so that the second round cannot pass on what the
            // first one left behind.
            Get<Showcase>().Deactivate();
            Seconds(0.5f);
            Press(part);
            Assert.Equal("Bakery", Get<Showcase>().Request.Transform?.Name);
        }
        Get<Inventory>().Remove(new ItemContainer(new ItemId("res-wood"), 11));
        // 18 pieces less 11 leave 7. With too little wood, a tap on the item no longer points to
        // the bakery.
        Assert.Equal(["7/18"], Texts("Needs"));
        Press("Needs/Items/First/Item");
        Assert.NotEqual("Bakery", Get<Showcase>().Request.Transform?.Name);

        // Where he sees nothing of the town, the whole panel leads back there.
        OpenScreen<WorkshopScreen>();
        Press("Needs/Items/First/Item");
        RunUntil(() => Get<ScreenManager>().Active is GameplayScreen);

        // With no screen to go back to, the tap still ends on the street.
        Get<ScreenManager>().CloseAll();
        Panel.ShowcaseObjective();
        Assert.IsType<GameplayScreen>(Get<ScreenManager>().Active);
    }

    [Fact]
    public void ALongCostCanBeReadAndCoversNothingAlsoAfterTheWindowHasChangedItsShape()
    {
        Play("everything open; story before c5-cinema; have cur-money 1200");
        Press("Town/Overview");
        RunUntil(() => Get<DroneManager>() is { Active: true, Toggling: false });
        // A wide, a tall and a nearly square window.
        foreach (var (width, height) in ((int, int)[])[(1280, 720), (720, 1280), (1140, 1000)])
        {
            Window.Resize(width, height);
            Seconds(1.5f);
            Rect[] parts = [.. new[] { "ObjectivePanel/*/Tile", "Resources/cur-goldcoin", "PlayerStats/Influence", "OverviewScreen/Close", "Buttons/Mail" }
                .Select(path => Shown(path)!.Get<RectTransform>()!.GetScreenRect())];
            // A rectangle overlaps itself, so a count of 1 is normal and only a higher one means
            // that two parts cover each other.
            Assert.DoesNotContain(parts, part => parts.Count(part.Overlaps) > 1);
            Assert.Equal(["6/6", "6/6", "1200/1200"], Texts("Needs"));
        }
        Window.Resize(1280, 720);
        Frames(2);
        // Back in the first shape, the longest text must have its full size again and not keep one
        // that was shrunk for a narrower window.
        Assert.All(FindAll<Label>().Where(label => label.Text == "1200/1200"), label => Assert.InRange(label.ShownFontSize, 44, 46));
    }

    [Fact]
    public void ARunsCatalogueStartsOverOnceAfterItsClaim()
    {
        Play();
        const string level = "lvl-riot-street";
        Assert.True(Service.TryGetCurrent(level, ObjectiveCatalogues.RIOT, out var riot));
        Wait(Service.Complete(riot, default));
        Wait(Service.Claim(riot, default));
        // The first look after the claim starts the catalogue over. The second look, after
        // progress of 2, must leave that progress alone; the same entity is used throughout, so
        // its fields show whether it was reset again.
        Assert.True(Service.TryGetCurrent(level, ObjectiveCatalogues.RIOT, out _));
        Wait(Service.Update(riot, 2, default));
        Assert.True(Service.TryGetCurrent(level, ObjectiveCatalogues.RIOT, out _));
        Assert.Equal((2, false), (riot.Progress, riot.Claimed));
    }

    /// <summary>
    /// Waits for a dialogue, then clicks the middle of the window at each check until the named
    /// step is current. While no step is running the id is null, and the clicking goes on.
    /// </summary>
    private static void TalkUntil(string step)
    {
        WaitFor("Dialogue");
        RunUntil(() =>
        {
            Click(Window.Size / 2);
            return Get<TutorialUIHandler>().CurrentStepRecord?.Id == step;
        });
    }
}
