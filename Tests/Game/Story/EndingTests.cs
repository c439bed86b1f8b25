/*
 * Plays the last steps of the story and checks the town that follows: how long the ending lasts,
 * where it plays when it falls due on the map, how the clock's hands turn, and how a run leads
 * back. Scenario strings put the game just before or after the ending, and StoryPlayer and
 * RunPlayer do the playing in between. Place and Level look up their services at each use, so they
 * also serve after a restart or a change of level.
 */
using System;
using Engine;
using Tarnwick.Ads;
using Tarnwick.Cutscenes;
using Tarnwick.Features;
using Tarnwick.Levels;
using Tarnwick.Objectives;
using Tarnwick.Objectives.UI;
using Tarnwick.Players;
using static Workbench.RunPlayer;

namespace Tarnwick.Tests.Story;

/// <summary>The end of the story, and the town that stays.</summary>
public sealed class EndingTests : GameTest
{
    private const string Town = "lvl-main-c7";

    private static PlayerPlaceService Place => Get<PlayerPlaceService>();

    /// <summary>
    /// Null until a level has loaded, so a wait for the next town can't end halfway through the
    /// change.
    /// </summary>
    private static Level? Level => Get<LevelManager>() is { Loaded: true } levels ? levels.Active : null;

    [Fact]
    public void TheClockStrikesAndACakeLaterTheTownIsThePlayers()
    {
        Play("chapter 7; story before c7-tinsel; have res-steel 8; lessons on; cutscene cutscene-c7-opening");
        StoryPlayer.PlayUntil(() => Get<CutsceneHandler>().Playing, within: 300);
        var start = WallClock.UtcNow;
        // The limit is wider than the range checked next, so a cutscene of 30 seconds fails there
        // with its figure.
        RunUntil(() => !Get<CutsceneHandler>().Playing, within: 40);
        Assert.InRange((WallClock.UtcNow - start).TotalSeconds, 26, 28);

        var level = Level;
        StoryPlayer.PlayUntil(() => Level is { } next && next != level, within: 60);
        Assert.Equal(Town, Level!.Entity.Id);
        Assert.Equal((true, false), (Get<FeatureService>().Unlocked("ads"), Get<AdsManager>().AdBreaksEnabled));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void AnEndingThatFallsDueOnTheMapPlaysInTheStreet(bool restarted)
    {
        Play("chapter 7; story before c7-clock; feature all; lessons on; tutorial all; cutscene cutscene-c7-opening");
        Press("Town/Overview");
        RunUntil(() => Place is { OnTheWay: false, Current: PlayerPlace.Drone });
        Press("OverviewScreen/Map");
        RunUntil(() => Place is { OnTheWay: false, Current: PlayerPlace.Map });
        var clock = Get<ObjectiveService>().Get("c7-clock")!;
        Wait(Get<ObjectiveService>().Complete(clock, default));
        RunUntil(() => clock.Claimed);
        Seconds(2);
        Assert.False(Get<CutsceneHandler>().Playing);
        // Both ways back to the street must start the ending: a new start of the game, or the way
        // down from the map through the drone's view.
        if (restarted) RestartGame();
        else
        {
            Press("OverviewScreen/Map");
            RunUntil(() => Place is { OnTheWay: false, Current: PlayerPlace.Drone });
            Press("OverviewScreen/Close");
        }
        RunUntil(() => Get<CutsceneHandler>().Playing, within: 5);
        RunUntil(() => Place.FreeInStreet, within: 40);
    }

    [Fact]
    public void TheClockGoesOnFromTwelveAlsoWhileNobodyPlays()
    {
        Play("after the ending");
        AssertClock(0);
        SkipTime(TimeSpan.FromMinutes(5));
        Seconds(2);
        AssertClock(5);
        RestartGame(away: TimeSpan.FromMinutes(70));
        AssertClock(75);

        static void AssertClock(int minutes)
        {
            // The minute hand turns 6 degrees a minute and the hour hand half a degree. After 5 +
            // 70 = 75 minutes they stand at 15 * 6 = 90 and at 37.5. The margins leave room for
            // the time that the test itself takes.
            Assert.InRange(Turn("South/Minute"), minutes % 60 * 6, minutes % 60 * 6 + 7);
            Assert.InRange(Turn("South/Hour"), minutes / 2f, minutes / 2f + 1);
        }

        // Rounding comes first, so that -0.001 becomes 0 and not 359.999. Adding 360 turns -90
        // into 270.
        static float Turn(string hand) => (MathF.Round(Find<Transform>(hand).LocalEuler.Z, 2) + 360) % 360;
    }

    [Fact]
    public void AfterTheEndingRunsLeadBackToTheTown()
    {
        Play("after the ending");
        Assert.False(Get<ObjectivePanelUI>().Available);
        Start("raid-nest");
        Press("Run/Leave");
        Press("Window/Finish");
        WaitFor("Outcome");
        Press("Buttons/Back");
        Press("OverviewScreen/Map");
        Seconds(3);
        Press("OverviewScreen/Close");
        WaitFor("Town/Gear");
        Seconds(2);
        Assert.Equal(Town, Level!.Entity.Id);
        WalkTo("Places/Crossroads");
    }
}
