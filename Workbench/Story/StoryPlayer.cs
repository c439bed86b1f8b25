using System;
using System.Linq;
using System.Runtime.CompilerServices;
using Engine;
using Tarnwick.Core;
using Tarnwick.Cutscenes;
using Tarnwick.Levels;
using Tarnwick.LoadingScreens;
using Tarnwick.Objectives;
using Tarnwick.Objectives.UI;
using Tarnwick.Tutorial;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Worlds;
using static Workbench.Driver;

namespace Workbench;

/// <summary>
/// Plays the story with the mouse, as a stranger would: it reads every line, follows the lessons' pointers, and otherwise goes by the
/// objective panel and the arrows. It knows no objective by name, only how to go about each kind.
/// </summary>
public sealed class StoryPlayer
{
    private const float SecondsBetweenMoves = 0.9f;
    private const int LongestPlan = 30;

    private static readonly string[] Acknowledgements =
    [
        "FeatureIntroduction/*/Continue", "UnlockedFree/*/Continue", "ClaimReward/*/Claim", "GachaClaimReward/*/Claim", "Gacha/Continue", "DailyLogin/*/Claim",
        "BusinessUpgradeCompleted",
    ];

    private readonly Func<bool> _done;
    private readonly Walker _walker;

    private StoryPlayer(Func<bool> done)
    {
        _done = done;
        _walker = new Walker(Interrupted);
    }

    private static ObjectiveEntity? OpenObjective =>
        Get<ObjectivePanelUI>() is { Objective: { Completed: false } objective } ? objective : null;

    private static ICityLevelEntity? Run => Get<LevelManager>().Active?.Entity as ICityLevelEntity;

    private static bool Talking => Get<TutorialUIHandler>().CurrentStepRecord is { TutorialCharacterConfig.Enabled: true };

    /// <summary>A run and some lessons end on the map, while the next task waits in town.</summary>
    private static bool LostOnTheMap => Run is null && Get<WorldManager>().World.State is WorldState.Opened
        && OpenObjective is not { Type: ObjectiveType.HEIST or ObjectiveType.DISTRICT or ObjectiveType.VISIT_LEVEL };

    private static bool OnTheStreet =>
        Get<ScreenManager>().Active is GameplayScreen { Popups: var popups } && (Run is null ? popups.Empty : Playing)
        && !Talking && !Get<CutsceneHandler>().Playing && !Get<LoadingScreen>().Visible;

    /// <summary>Plays until the condition holds, and stops in that very frame unless it is in the middle of a click.</summary>
    /// <param name="within">The simulated seconds after which the player gives up.</param>
    public static void PlayUntil(Func<bool> done, float within, [CallerArgumentExpression(nameof(done))] string what = "")
    {
        var player = new StoryPlayer(done);
        for (var end = WallClock.UtcNow.AddSeconds(within); !done(); player.Pause())
        {
            if (WallClock.UtcNow > end) throw new DriverException($"The player at {PlayerPosition} didn't get to {what} in {within} s.");
            player.Move();
        }
    }

    private void Move()
    {
        if (Talking) Click(Window.Size / 2);
        else if (Acknowledgements.Any(TryPress) || FollowPointer()) return;
        else if (LostOnTheMap) Leave();
        else if (NextErrand() is not { } errand) return;
        else if (errand.Job is { } job) Await(errand, job);
        else if (errand.Press()) return;
        else if (OnTheStreet) errand.Go(_walker);
        else Leave();
    }

    private void Pause()
    {
        for (var end = WallClock.UtcNow.AddSeconds(SecondsBetweenMoves); WallClock.UtcNow < end && !_done();) Frames(1);
    }

    private static bool FollowPointer() =>
        FindAll<TutorialGuide>().Any(guide => guide is { Live: true, StepButton: { } button } && TryPress(button));

    private static Errand? NextErrand()
    {
        if (Get<LevelManager>() is not { Loaded: true }) return null;
        var errand = Run is { } run ? new PlayRun(run) : OpenObjective is { } objective ? Errands.For(objective) : null;
        for (var steps = 0; errand?.Job is null && errand?.First is { } first; errand = first)
            if (++steps > LongestPlan) throw new DriverException($"The player's plan leads in a circle: {errand}, {first}, …");
        return errand;
    }

    /// <summary>The end of a job can be had for free.</summary>
    private void Await(Errand errand, Corvane.Tickwell.Timers.Timer job)
    {
        var free = Get<Supervisor>().GetRemainingDuration(job).TotalSeconds <= Get<IConfig>().AutoComplete;
        if (free && (TryPress("Skip/*/Free/Button") || TryPress("Canvas/Skip"))) return;
        if (OnTheStreet) errand.Go(_walker);
        else Leave();
    }

    /// <summary>Closes what is open, step by step, until the player is back on the street.</summary>
    private static void Leave()
    {
        if (TryPress("Close") || TryPress("Back") || Get<WorldManager>().World.State is not WorldState.Opened) return;
        TryPress("OverviewScreen/Map");
    }

    private bool Interrupted() => _done() || !OnTheStreet || !PlayerPawn.Alive;
}
