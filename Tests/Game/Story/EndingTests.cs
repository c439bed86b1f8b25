using Engine;
using Tarnwick.Ads;
using Tarnwick.Cutscenes;
using Tarnwick.Features;
using Tarnwick.Levels;
using Tarnwick.Objectives.UI;
using static Workbench.RunPlayer;

namespace Tarnwick.Tests.Story;

/// <summary>The end of the story, and the town that stays.</summary>
public sealed class EndingTests : GameTest
{
    private const string Town = "lvl-main-c7";

    private static Level? Level => Get<LevelManager>() is { Loaded: true } levels ? levels.Active : null;

    [Fact]
    public void TheClockStrikesAndACakeLaterTheTownIsThePlayers()
    {
        Play("chapter 7; story before c7-tinsel; have res-steel 8; lessons on; cutscene cutscene-c7-opening");
        StoryPlayer.PlayUntil(() => Get<CutsceneHandler>().Playing, within: 300);
        var start = WallClock.UtcNow;
        RunUntil(() => !Get<CutsceneHandler>().Playing, within: 40);
        Assert.InRange((WallClock.UtcNow - start).TotalSeconds, 24, 26);

        var level = Level;
        StoryPlayer.PlayUntil(() => Level is { } next && next != level, within: 60);
        Assert.Equal(Town, Level!.Entity.Id);
        Assert.Equal((true, false), (Get<FeatureService>().Unlocked("ads"), Get<AdsManager>().AdBreaksEnabled));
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
