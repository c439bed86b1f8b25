/*
 * Plays the first chapter through StoryPlayer, which acts until a condition holds or its time is
 * up. One test plays straight through and compares the claims and lessons, one starts at single
 * objectives without money, and one restarts the game at each new Moment. The conditions read the
 * services and the panel afresh, so they keep working after a new level or a restart.
 */
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Features;
using Tarnwick.Levels;
using Tarnwick.Objectives;
using Tarnwick.Objectives.UI;
using Tarnwick.Server.Chapters;
using Tarnwick.Tutorial;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Components.ProgressBar;

namespace Tarnwick.Tests.Objectives;

public sealed class PlayThroughTests : GameTest
{
    private static bool ChapterOver => Get<ChapterSystem>().Chapters.ContainsKey("chapter-1");

    /// <summary>It changes with every line, pointer, popup, step of progress, completion and claim.</summary>
    private static string Moment => string.Join(' ',
        Get<ObjectivePanelUI>().Objective is { } shown ? (shown.Id, shown.Progress, shown.Completed, shown.Claimed) : default,
        Get<TutorialUIHandler>().CurrentStepRecord?.Id, Get<ScreenManager>().Active?.Name, Get<ScreenManager>().Active?.Popups.Active.LastOrDefault()?.Name,
        Get<ObjectiveRequirementPanelUI>().Object.GetInChildren<TimerProgressBar>()?.Timer is not null);

    [Fact]
    public void AStrangerGetsFromTheFirstCoinToTheLoweredBridgeAndFinishesEveryLesson()
    {
        Play("lessons on");
        List<string> claimed = [];
        // Listens before the play begins, so the list holds the claims from the first one on and
        // in their order.
        Get<ObjectiveService>().OnClaimed += objective => claimed.Add(objective.Id);
        var level = Get<LevelManager>().Active;

        // The chapter ends with a change of level. Loaded is required too, because the services
        // are read right afterwards.
        StoryPlayer.PlayUntil(() => Get<LevelManager>() is { Loaded: true } levels && levels.Active != level, within: 600);

        // Order and number both count: the twelve words become c1-coins to c1-bridge, and a
        // repeated or swapped claim fails.
        Assert.Equal("coins crates wood lawn chest bakery oven scrap tool rubble yard bridge".Split(' ').Select(id => $"c1-{id}"), claimed);
        Assert.DoesNotContain(Get<TutorialService>().GetSequences(), lesson => lesson.Id.Contains("-c1-") && !lesson.Completed);
        StoryPlayer.PlayUntil(() => Get<ObjectivePanelUI>() is { Objective.Progress: > 0 }, within: 120, what: "something done in the next chapter");
    }

    [Theory]
    [InlineData("c1-bakery", "")]
    [InlineData("c1-oven", "business bus-bakery 1")]
    [InlineData("c1-tool", "business bus-bakery 1")]
    [InlineData("c1-bridge", "gear to-tool level=2")]
    public void APlayerWithEmptyPocketsFindsWhatTheStripAsksFor(string objective, string saved)
    {
        // Both currencies are set to zero, so whatever the objective costs has to be earned during
        // play.
        Play($"lessons on; cutscene all; story before {objective}; have cur-money 0; have cur-goldcoin 0; {saved}");

        StoryPlayer.PlayUntil(() => Get<ObjectiveService>().Get(objective)!.Claimed, within: 300);
    }

    [Fact]
    public void ClosingTheGameAtEveryNewMomentNeverStrandsThePlayer()
    {
        Play("lessons on");
        HashSet<string> seen = [];
        while (!ChapterOver)
        {
            // In the first round nothing has been seen, so the game restarts at its very first
            // moment. Later rounds may land on a known moment and must get past it within the
            // time. The text is built before playing, so it names the moment where the round
            // began.
            StoryPlayer.PlayUntil(() => !seen.Contains(Moment), within: 180, what: $"anything new after {Moment}");
            seen.Add(Moment);
            RestartGame();
        }

        Assert.True(Get<FeatureService>().Unlocked("shop"));
        StoryPlayer.PlayUntil(() => Get<ObjectivePanelUI>() is { Objective.Progress: > 0 }, within: 120, what: "something done in the next chapter");
    }
}
