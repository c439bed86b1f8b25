/*
 * Checks how chapters begin and end: the opening cutscene, a timeline's cues and speed, and the
 * claim that leads from one town to the next. Each test starts a prepared game with Play, drives
 * it through presses and waits, and asserts on the screen, the services or the calls that Relay
 * has recorded. CutscenePlays and InControl look up their services at each use, so they can be
 * read again after RestartGame, with which several tests check what survives a closed game.
 */
using System.Linq;
using Engine;
using Tarnwick.Chapters;
using Tarnwick.Cutscenes;
using Tarnwick.Levels;
using Tarnwick.Players;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Utility.Constants;

namespace Tarnwick.Tests.Story;

public sealed class ChapterTests : GameTest
{
    private static bool CutscenePlays => Get<CutsceneHandler>().Playing;

    /// <summary>
    /// Needs a spawned player. Enabled controls alone don't count, as the gameplay screen must be
    /// the active one too.
    /// </summary>
    private static bool InControl => Get<PlayerSpawner>().Player!.Controls.Enabled && Get<ScreenManager>().Active is GameplayScreen;

    [Fact]
    public void TheOpeningPlaysUntilItWasSeenToItsEnd()
    {
        Play("lessons on");
        Seconds(1);
        Assert.True(CutscenePlays && !InControl);
        // A second in, the opening isn't over, so it must play again. The later restart comes
        // after its end and must leave the player in control.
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
        // It is stopped while it still runs at 0.5, so Stop itself has to bring back speed 1.
        timeline.Stop();
        Assert.Equal(1, timeline.Speed);
    }

    [Fact]
    public void WhoeverClosesTheGameBeforeClaimingAChapterFindsItsEndAtTheNextStart()
    {
        Play("story before c1-bridge; objective c1-bridge; lessons on; cutscene all; have cur-money 0");
        WaitFor("Dialogue");
        RestartGame();
        WaitFor("Dialogue");
        Press("SkipLesson");
        RunUntil(() => Texts().Contains("Chapter 1 Completed"));
        RestartGame();
        RunUntil(() => Texts().Contains("Chapter 1 Completed"));
        // The chapter's end has been shown twice, but Claim was never pressed, so no completion
        // may have gone out.
        Assert.Empty(Relay.Calls(ServerRpcConstants.Chapters.COMPLETE));
    }

    [Fact]
    public void AChapterThatEndsWhileThePlayerIsAwayWaitsForHimInItsOwnTown()
    {
        Play("everything open; lessons on; cutscene all; feature all");
        // Both are kept from before the trip. The town is compared later, first to find it active
        // but hidden behind the map, then to notice that another level has replaced it.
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
    public void ALostReplyToACompletionIsAskedForAgainAndTheLastChapterLeavesAPlayableTown()
    {
        Play("cutscene all; have cur-money 0");
        var (chapter, level) = (Find<Chapter>(), Get<LevelManager>().Active);
        chapter.Complete();
        chapter.Complete();
        RunUntil(() => Texts().Contains("Chapter 1 Completed"));
        // The loss lasts until the next level has loaded, so the claim must get through although
        // three replies go missing.
        using (Relay.Lose(ServerRpcConstants.Chapters.COMPLETE, times: 3))
        {
            Press("ClaimReward/*/Claim");
            RunUntil(() => Get<LevelManager>() is { Loaded: true } levels && levels.Active != level, within: 60);
        }
        Assert.NotEmpty(TakeErrors());
        RunUntil(() => InControl);
        Assert.Contains("100", Texts());
    }
}
