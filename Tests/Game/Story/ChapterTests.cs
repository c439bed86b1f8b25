using System.Linq;
using Engine;
using Tarnwick.Chapters;
using Tarnwick.Cutscenes;
using Tarnwick.Levels;
using Tarnwick.Players;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Utility.Constants;
using Workbench;
using Xunit;

namespace Tarnwick.Tests.Story;

public sealed class ChapterTests : GameTest
{
    private static bool CutscenePlays => Get<CutsceneHandler>().Playing;

    private static bool InControl => Get<PlayerSpawner>().Player!.Controls.Enabled && Get<ScreenManager>().Active is GameplayScreen;

    [Fact]
    public void TheOpeningPlaysUntilItWasSeenToItsEnd()
    {
        Play("lessons on");
        Seconds(1);
        Assert.True(CutscenePlays && !InControl);
        RestartGame();
        Assert.True(CutscenePlays);
        Seconds(6);
        Assert.True(InControl && !CutscenePlays);
        WaitFor("MoveIndicator/Loop");
        Assert.NotNull(Shown("Story/Thieves/*/Words"));
        RestartGame();
        Assert.True(InControl && !CutscenePlays);
    }

    [Fact]
    public void ATimelineCuesItsActorsAndSlowsDownOnlyInsideATimeClip()
    {
        Play();
        var timeline = Copies.Instantiate(Content.Get<SceneObject>("Templates/Cutscenes/Welcome")).Get<TimelinePlayer>()!;
        timeline.Play();
        RunUntil(() => timeline.Time > 3);
        Assert.Equal((1, true), (timeline.Speed, Shown("Hello/*/Words") is not null));
        RunUntil(() => timeline.Time > 6);
        Assert.Equal((0.5, false), (timeline.Speed, Shown("Hello/*/Words") is not null));
        timeline.Stop();
        Assert.Equal(1, timeline.Speed);
    }

    [Fact]
    public void AChapterWhoseCompletionWasLostEndsAtTheNextStart()
    {
        Play("story before c1-bridge; objective c1-bridge");
        RunUntil(() => Texts().Contains("Chapter 1 Completed"));
    }

    [Fact]
    public void AChapterThatEndsWhileThePlayerIsAwayWaitsForHimInItsOwnTown()
    {
        Play("everything open; lessons on; cutscene all; feature all");
        var (chapter, town) = (Find<Chapter>(), Get<LevelManager>().Active);
        Press("Town/Overview");
        WaitFor("OverviewScreen/Map");
        Press("OverviewScreen/Map");
        RunUntil(() => Get<PlayerPlaceService>() is { OnTheWay: false, Current: PlayerPlace.Map });
        chapter.Complete();
        Seconds(1);
        RunPlayer.Start("heist-depot");
        RunPlayer.CompleteObjectives();
        Press("Run/Leave");
        Press("Window/Finish");
        Press("Buttons/Claim");
        RunUntil(() => Get<PlayerPlaceService>() is { OnTheWay: false, Current: PlayerPlace.Map });
        Seconds(2);
        Assert.Equal((town, false), (Get<LevelManager>().Active, town!.Object.ActiveInHierarchy));

        Press("OverviewScreen/Map");
        RunUntil(() => Get<PlayerPlaceService>() is { OnTheWay: false, Current: PlayerPlace.Drone });
        Press("OverviewScreen/Close");
        WaitFor("Dialogue");
        Press("SkipLesson");
        RunUntil(() => Texts().Contains("Chapter 1 Completed"));
        Press("ClaimReward/*/Claim");
        RunUntil(() => Get<LevelManager>() is { Loaded: true } levels && levels.Active != town);
    }

    [Fact]
    public void AFailedCompletionIsRepeatedAndTheLastChapterLeavesAPlayableTown()
    {
        Play("lessons on; cutscene all; have cur-money 0");
        var (chapter, level) = (Find<Chapter>(), Get<LevelManager>().Active);
        using (Relay.Refuse(ServerRpcConstants.Chapters.COMPLETE))
        {
            chapter.Complete();
            Seconds(0.5f);
        }
        Assert.NotEmpty(TakeErrors());
        chapter.Complete();
        WaitFor("Dialogue");
        Press("SkipLesson");
        RunUntil(() => Texts().Contains("Chapter 1 Completed"));
        Press("ClaimReward/*/Claim");
        RunUntil(() => Get<LevelManager>() is { Loaded: true } levels && levels.Active != level);
        WaitFor("Dialogue");
        Press("SkipLesson");
        RunUntil(() => InControl);
        Assert.Contains("100", Texts());
        Assert.Equal(2, Relay.Calls(ServerRpcConstants.Chapters.COMPLETE).Length);
    }
}
