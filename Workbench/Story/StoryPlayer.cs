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
using Tarnwick.Players;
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
    private const float PatientSlowness = 1.2f;
    private const float LongestStandstill = 600;
    private const int LongestPlan = 30;

    private static readonly string[] Acknowledgements =
    [
        "FeatureIntroduction/*/Continue", "UnlockedFree/*/Continue", "ClaimReward/*/Claim", "GachaClaimReward/*/Claim", "DailyLogin/*/Claim",
        "BusinessUpgradeCompleted", "Gacha/Skip", "Gacha/Continue",
    ];

    private readonly bool _patient;
    private readonly Walker _walker;
    private Func<bool> _done = () => false;
    private string _plan = "";
    private bool _short;
    private (ObjectiveEntity? Objective, int Progress) _last;
    private DateTime _lastProgress = WallClock.UtcNow;

    /// <param name="patient">Whether he is a fifth slower and sits out every timer, although the last seconds could be skipped.</param>
    public StoryPlayer(bool patient = false)
    {
        _patient = patient;
        _walker = new Walker(Interrupted);
    }

    /// <summary>Raised right before he presses a button that his plan led him to.</summary>
    public event Action? OnPressing;

    /// <summary>How long he has stood about, because a job, the fuel or the safes left him nothing to do.</summary>
    public TimeSpan Idle { get; private set; }

    /// <summary>How long he has gone after money that he was short of, idle or not.</summary>
    public TimeSpan Earning { get; private set; }

    private static ObjectiveEntity? OpenObjective =>
        Get<ObjectivePanelUI>() is { Objective: { Completed: false } objective } ? objective : null;

    private static ICityLevelEntity? Run => Get<LevelManager>().Active?.Entity as ICityLevelEntity;

    private static bool Talking => Get<TutorialUIHandler>().Talking;

    // Who is carried by a ferry can't walk off.
    private static bool OnTheStreet =>
        Get<ScreenManager>().Active is GameplayScreen { Popups: var popups } && (Run is null ? popups.Empty : Playing)
        && !Talking && !Get<CutsceneHandler>().Playing && !Get<LoadingScreen>().Visible
        && Get<PlayerSpawner>().Player is { Controls.Enabled: true };

    /// <inheritdoc cref="Play"/>
    public static void PlayUntil(Func<bool> done, float within, [CallerArgumentExpression(nameof(done))] string what = "") =>
        new StoryPlayer().Play(done, within, what);

    /// <summary>Plays until the condition holds, and stops in that very frame unless it is in the middle of a click.</summary>
    /// <param name="within">The simulated seconds after which the player gives up.</param>
    public void Play(Func<bool> done, float within, [CallerArgumentExpression(nameof(done))] string what = "")
    {
        (_done, _last) = (done, default);
        for (var end = WallClock.UtcNow.AddSeconds(within); !done();)
        {
            var start = WallClock.UtcNow;
            if (start > end) throw Failure($"The player didn't get to {what} in {within} s.");
            NoteProgress();
            var waiting = Move() && WallClock.UtcNow == start;
            Pause(WallClock.UtcNow - start);
            if (waiting) Idle += WallClock.UtcNow - start;
            if (_short) Earning += WallClock.UtcNow - start;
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

    /// <summary>Returns whether there is nothing to do but wait.</summary>
    private bool Move()
    {
        _short = false;
        if (Talking && UsesKeys) PressKey(Engine.Key.Space);
        else if (Talking) Click(Window.Size / 2);
        else if (Acknowledgements.Any(TryPress) || FollowPointer()) return false;
        else if (NextErrand() is not { } errand) Leave();
        else if (errand.Job is { } job)
        {
            Await(errand, job);
            return true;
        }
        else if (Press(errand)) return false;
        else if (OnTheStreet)
        {
            errand.Go(_walker);
            return errand is Rest or EarnMoney;
        }
        else Leave();
        return false;
    }

    private bool Press(Errand errand)
    {
        BeforePress = OnPressing;
        try
        {
            return errand.Press();
        }
        finally
        {
            BeforePress = null;
        }
    }

    private void Pause(TimeSpan move)
    {
        var pause = TimeSpan.FromSeconds(SecondsBetweenMoves);
        if (_patient) pause = (move + pause) * PatientSlowness - move;
        for (var end = WallClock.UtcNow + pause; WallClock.UtcNow < end && !_done();) Frames(1);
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
            _short |= errand is EarnMoney;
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
        if (TryPress("Close") || TryPress("Back")) return;
        if (Get<WorldManager>().World.State is WorldState.Opened) TryPress("OverviewScreen/Map");
        // Some popups close wherever one taps beside them.
        else if (UsesKeys && Get<ScreenManager>().Active is { Popups.AnyOpen: true }) PressKey(Engine.Key.Escape);
    }

    private bool Interrupted() => _done() || !OnTheStreet || !PlayerPawn.Alive;
}
