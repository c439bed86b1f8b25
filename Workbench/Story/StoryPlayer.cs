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
    private const float SecondsBetweenPatientMoves = 3;
    private const float LongestStandstill = 600;
    private const int LongestPlan = 30;

    private static readonly string[] Acknowledgements =
    [
        "FeatureIntroduction/*/Continue", "UnlockedFree/*/Continue", "ClaimReward/*/Claim", "GachaClaimReward/*/Claim", "DailyLogin/*/Claim",
        "BusinessUpgradeCompleted", "Gacha/Skip", "Gacha/Continue",
    ];

    private readonly Func<bool> _done;
    private readonly bool _patient;
    private readonly Walker _walker;
    private string _plan = "";
    private (ObjectiveEntity? Objective, int Progress) _last;
    private DateTime _lastProgress = WallClock.UtcNow;

    private StoryPlayer(Func<bool> done, bool patient)
    {
        (_done, _patient) = (done, patient);
        _walker = new Walker(Interrupted);
    }

    private static ObjectiveEntity? OpenObjective =>
        Get<ObjectivePanelUI>() is { Objective: { Completed: false } objective } ? objective : null;

    private static ICityLevelEntity? Run => Get<LevelManager>().Active?.Entity as ICityLevelEntity;

    private static bool Talking => Get<TutorialUIHandler>().Talking;

    private static bool OnTheStreet =>
        Get<ScreenManager>().Active is GameplayScreen { Popups: var popups } && (Run is null ? popups.Empty : Playing)
        && !Talking && !Get<CutsceneHandler>().Playing && !Get<LoadingScreen>().Visible;

    /// <summary>Plays until the condition holds, and stops in that very frame unless it is in the middle of a click.</summary>
    /// <param name="within">The simulated seconds after which the player gives up.</param>
    /// <param name="patient">Whether he reads slowly and sits out every timer, although the last seconds could be skipped.</param>
    public static void PlayUntil(Func<bool> done, float within, bool patient = false, [CallerArgumentExpression(nameof(done))] string what = "")
    {
        var player = new StoryPlayer(done, patient);
        for (var end = WallClock.UtcNow.AddSeconds(within); !done(); player.Pause())
        {
            if (WallClock.UtcNow > end) throw player.Failure($"The player didn't get to {what} in {within} s.");
            player.NoteProgress();
            player.Move();
        }
    }

    private DriverException Failure(string message) =>
        new($"{message} He stood at {PlayerPosition}, worked on {_last.Objective?.Id} ({_last.Progress}/{_last.Objective?.MaxProgress}), and planned:{_plan}.");

    private void NoteProgress()
    {
        var now = Get<ObjectivePanelUI>().Objective is { } objective ? (objective, objective.Progress) : default;
        if (now != _last) (_last, _lastProgress) = (now, WallClock.UtcNow);
        else if (WallClock.UtcNow > _lastProgress.AddSeconds(LongestStandstill))
            throw Failure($"Nothing has come of the player's plan for {LongestStandstill} s.");
    }

    private void Move()
    {
        if (Talking) Click(Window.Size / 2);
        else if (Acknowledgements.Any(TryPress) || FollowPointer()) return;
        else if (NextErrand() is not { } errand) Leave();
        else if (errand.Job is { } job) Await(errand, job);
        else if (errand.Press()) return;
        else if (OnTheStreet) errand.Go(_walker);
        else Leave();
    }

    private void Pause()
    {
        for (var end = WallClock.UtcNow.AddSeconds(_patient ? SecondsBetweenPatientMoves : SecondsBetweenMoves); WallClock.UtcNow < end && !_done();) Frames(1);
    }

    private static bool FollowPointer() =>
        FindAll<TutorialGuide>().Any(guide => guide is { Live: true, StepButton: { } button } && TryPress(button));

    private Errand? NextErrand()
    {
        _plan = "";
        if (Get<LevelManager>() is not { Loaded: true }) return null;
        var errand = Run is { } run ? new PlayRun(run) : OpenObjective is { } objective ? Errands.For(objective) : null;
        for (var steps = 0; errand is not null; steps++)
        {
            _plan += $" {errand.GetType().Name}";
            if (steps > LongestPlan) throw Failure("The player's plan leads in a circle.");
            if (errand.Job is not null || errand.First is not { } first) break;
            errand = first;
        }
        return errand;
    }

    /// <summary>The end of a job can be had for free.</summary>
    private void Await(Errand errand, Corvane.Tickwell.Timers.Timer job)
    {
        var free = !_patient && Get<Supervisor>().GetRemainingDuration(job).TotalSeconds <= Get<IConfig>().AutoComplete;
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
