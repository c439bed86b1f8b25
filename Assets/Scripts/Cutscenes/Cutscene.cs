/*
 * Takes a cutscene in a scene from its trigger to its end. Starting subscribes to level loads,
 * player spawns, screen changes and animation events; the first three can lead to Play, which
 * reports the beginning and, once level, player and screen are ready, takes over the pawn, the
 * controls and the interface. Complete, called by an animation event or after the timeline,
 * reports the end and hands them back through Release. Construct has to run first, since it sets
 * Entity and the services that the other methods use.
 */
using System;
using System.Collections;
using System.Linq;
using System.Threading;
using Corvane.Utility;
using Engine;
using Tarnwick.AssetManagement.Keys;
using Tarnwick.CameraService;
using Tarnwick.Levels;
using Tarnwick.Pawns.Expressions;
using Tarnwick.Players;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.BlackBars;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Cutscenes;

public enum PlayMode
{
    /// <summary>The cutscene plays as soon as its level has loaded.</summary>
    Start = 0,

    /// <summary>The cutscene waits for <see cref="Cutscene.Play"/>, unless it was interrupted earlier.</summary>
    Manual = 1,
}

/// <summary>
/// Plays a timeline and a stage of its animators once in a player's life; an interrupted cutscene starts over. It ends with the
/// animation event "Complete" plus its stage number, or with its timeline if it has no animator events.
/// </summary>
public sealed class Cutscene : Component
{
    private const string CurrentStageParameter = "CutsceneStageCurrent";
    private const string CompletedStageParameter = "CutsceneStageCompleted";
    private const string RequestId = CutsceneStage.RequestId;
    private const float TeleportDelay = 1;

    private CutsceneService _service = null!;
    private CutsceneHandler _handler = null!;
    private CutsceneStage _stage = null!;
    private ScreenManager _screenManager = null!;
    private LevelManager _levelManager = null!;
    private PlayerSpawner _playerSpawner = null!;
    private CameraManager _cameraManager = null!;
    private CancellationToken _sessionCanceller;

    [Authored] private BlackBarTheme blackBarTheme;
    [Authored] private PlayMode playMode;

    /// <summary>Several cutscenes can drive the same animators, each to its own stage from 1 upwards.</summary>
    [Authored] private int stage = 1;

    [Authored] private bool disableUI = true;

    /// <summary>The player is moved here one second after the start.</summary>
    [Authored] private Transform? endPosition;

    [Authored] private PawnExpressionClip? playerExpressionOnComplete;
    [Authored] private bool disablePlayerPawn;
    [Authored] private bool disablePlayerControls = true;
    [Authored] private TimelinePlayer? playableDirector;
    [Authored] private Animator[] animators = [];
    [Authored] private AnimatorEvents[] animatorEvents = [];

    /// <summary>The cutscene waits until one of these screens is open. If the list is empty, any screen will do.</summary>
    [Authored] private AssetKey[] supportedScreens = [];

    [Authored] public CutsceneRecord Record { get; private set; } = null!;
    [Authored] public bool DisableResourceNodeTint { get; private set; } = true;
    [Authored] public AuthoredEvent OnPlay { get; private set; } = new();
    [Authored] public AuthoredEvent OnComplete { get; private set; } = new();

    public CutsceneEntity Entity { get; private set; } = null!;
    public bool Playing { get; private set; }

    public string Id => Entity.Id;
    /// <summary>
    /// A report under way counts as well as an accepted one, so a second Play doesn't report the
    /// beginning again. If the report fails, this turns false and the next Play sends a new one.
    /// </summary>
    public bool Scheduled => _service.Accepting(Entity) || Entity.Started;
    /// <summary>
    /// Counts a pending report too, so the cutscene can't be played again while the server has yet
    /// to answer.
    /// </summary>
    public bool Completed => _service.Completing(Entity) || Entity.Completed;
    public bool ActiveScreenSupported => supportedScreens.Length == 0 || supportedScreens.Contains(_screenManager.ActiveAssetKey);

    /// <summary>
    /// Null before the spawn and when the player is no longer alive, so callers have to allow for
    /// its absence.
    /// </summary>
    private Player? Player => _playerSpawner.Spawned && _playerSpawner.Player.IsAlive() ? _playerSpawner.Player : null;

    public void Construct(
        CutsceneService service, CutsceneHandler handler, CutsceneStage cutsceneStage, ScreenManager screenManager, LevelManager levelManager,
        PlayerSpawner playerSpawner, CameraManager cameraManager, CancellationToken sessionCanceller)
    {
        (_service, _handler, _stage, _screenManager, _levelManager) = (service, handler, cutsceneStage, screenManager, levelManager);
        (_playerSpawner, _cameraManager, _sessionCanceller) = (playerSpawner, cameraManager, sessionCanceller);
        // Throws both when no record is authored and when the service finds no entity for its id,
        // so Entity is set once Construct has returned.
        Entity = (Record is null ? null : service.GetCutscene(Record.Id)) ?? throw new ContentException($"The cutscene {Name} needs a record");
    }

    [Callable]
    public void Play()
    {
        if (Playing || Completed || !Object.ActiveInHierarchy) return;
        // The beginning is reported before the check below. A cutscene triggered on an unsupported
        // screen therefore becomes Scheduled without playing, and a later level load, spawn or
        // screen change can start it.
        if (!Scheduled) _service.BeginCutscene(Entity, _sessionCanceller);
        if (!_levelManager.Loaded || Player is null || !ActiveScreenSupported) return;
        // Complete returns at once unless this is true, so it is set before the timeline and the
        // animators are set going.
        Playing = true;
        if (playableDirector is not null) StartRoutine(RunTimeline(playableDirector));
        RaiseStage(CurrentStageParameter);
        if (disablePlayerPawn) DisablePlayerPawn();
        if (disablePlayerControls) DisablePlayerControls();
        if (disableUI) _stage.HideInterface();
        _stage.ShowBars(blackBarTheme);
        _handler.Play(this);
        OnPlay.Invoke();
        // The player is looked up when the delay is over, not now, because it may be gone by then.
        if (endPosition is not null) Tweens.Later(TeleportDelay, () => Player?.Pawn.Teleport(endPosition.Position, endPosition.Rotation)).Unscaled().For(this);
    }

    [Callable]
    public void Complete()
    {
        // Release clears Playing, so a repeated event neither reports the end twice nor invokes
        // OnComplete again.
        if (!Playing) return;
        // A patch from the server can have completed the entity while the cutscene was running;
        // then there is nothing left to report.
        if (!Completed) _service.CompleteCutscene(Entity, _sessionCanceller);
        RaiseStage(CompletedStageParameter);
        // Has to come before the expression, because it activates the pawn that the expression is
        // played on.
        Release();
        if (playerExpressionOnComplete is not null) Player?.Pawn.Expressions.Play(playerExpressionOnComplete);
        OnComplete.Invoke();
    }

    public void EnablePlayerPawn() => Player?.Pawn.ActivateSceneObject(RequestId);

    public void DisablePlayerPawn() => Player?.Pawn.DeactivateSceneObject(RequestId);

    public void EnablePlayerControls() => Player?.Controls.Enable(RequestId);

    public void DisablePlayerControls() => Player?.Controls.Disable(RequestId);

    protected override void Starting()
    {
        // For a cutscene completed earlier, both parameters are raised as a full run would have
        // left them. No events are subscribed, so nothing here triggers Play.
        if (Entity.Completed)
        {
            RaiseStage(CurrentStageParameter);
            RaiseStage(CompletedStageParameter);
            return;
        }
        var subscriptions = new Subscriptions(this);
        Listen("Complete", Complete);
        Listen("EnablePlayerPawn", EnablePlayerPawn);
        Listen("DisablePlayerPawn", DisablePlayerPawn);
        Listen("EnablePlayerControls", EnablePlayerControls);
        Listen("DisablePlayerControls", DisablePlayerControls);
        subscriptions.Add(() => _levelManager.OnLoaded += OnLevelLoaded, () => _levelManager.OnLoaded -= OnLevelLoaded);
        subscriptions.Add(() => _playerSpawner.OnSpawned += OnPlayerSpawned, () => _playerSpawner.OnSpawned -= OnPlayerSpawned);
        subscriptions.Add(() => _screenManager.OnActiveChanged += OnScreenChanged, () => _screenManager.OnActiveChanged -= OnScreenChanged);
        // Level and player may have been ready before the subscriptions existed, so the condition
        // is also checked once by hand.
        PlayIfDue();

        void Listen(string name, Action callback)
        {
            // The stage number is part of the event name: at stage 2, Complete listens for
            // "Complete2". Cutscenes with different stages can so share animators without
            // answering each other's events.
            foreach (var events in animatorEvents) subscriptions.Add(() => events.Add(name + stage, callback), () => events.Remove(name + stage, callback));
        }
    }

    protected override void Disabling()
    {
        // An interruption hands everything back but doesn't report the end, so a beginning that
        // the server has accepted stays on record and PlayIfDue can start the cutscene again, even
        // in Manual mode.
        if (Playing) Release();
    }

    private void OnLevelLoaded(Level level) => PlayIfDue();

    private void OnPlayerSpawned(Player player) => PlayIfDue();

    private void OnScreenChanged(ActiveScreenChangeArgs change)
    {
        // With an empty list no particular screen is awaited, so a change of screen starts
        // nothing. Play itself checks whether the new screen is in the list.
        if (change.Opened is not null && supportedScreens.Length > 0 && Scheduled) Play();
    }

    private void PlayIfDue()
    {
        // In Manual mode only a beginning that was already reported lets the cutscene play from
        // here; otherwise it waits for an outside call to Play.
        if (_levelManager.Loaded && Player is not null && (playMode is PlayMode.Start || Scheduled)) Play();
    }

    private IEnumerator RunTimeline(TimelinePlayer timeline)
    {
        // The camera brain comes from the camera manager, so the camera tracks are bound to it
        // here, before the timeline plays.
        foreach (var track in timeline.GetTracks<VirtualCameraTrack>()) timeline.SetBinding(track, _cameraManager.Brain);
        timeline.Play();
        // With animator events the animation decides when the cutscene ends, and the end of the
        // timeline has no effect.
        if (animatorEvents.Length > 0) yield break;
        // Waits at least one frame before it first asks whether the timeline is still playing.
        do yield return null;
        while (timeline.IsPlaying);
        Complete();
    }

    private void RaiseStage(string parameter)
    {
        // The value only goes up: an animator already at stage 3 isn't set back by a cutscene of
        // stage 2.
        foreach (var animator in animators)
            if (animator.GetInteger(parameter) < stage) animator.SetInteger(parameter, stage);
    }

    /// <summary>Pawn and controls come back whatever the flags say, because an animation event may have taken them.</summary>
    private void Release()
    {
        Playing = false;
        // After the session is cancelled only Playing is cleared; player, interface and handler
        // are left alone.
        if (_sessionCanceller.IsCancellationRequested) return;
        EnablePlayerPawn();
        EnablePlayerControls();
        if (disableUI) _stage.ShowInterface();
        _stage.HideBars();
        _handler.Stop(this);
    }
}
