using System;
using System.Linq;
using Corvane.ProcessManagement;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.CameraService;
using Tarnwick.Cutscenes;
using Tarnwick.Features;
using Tarnwick.Levels;
using Tarnwick.Objectives;
using Tarnwick.Players;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Popups.Businesses;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Utility.Extensions;
using Tarnwick.Utility.Showcases;

namespace Tarnwick.Drone;

/// <summary>
/// The view from above. While it is active the player stands still, and the pointer pans the camera and selects buildings.
/// Three flags tell where the drone is:
/// <code>
///                                    Active   Toggling   Airborne
/// down                                 -         -          -
/// flight up                           yes       yes        yes
/// up                                  yes        -         yes
/// up, while the map covers the view    -         -         yes
/// flight down                          -        yes        yes
/// </code>
/// <see cref="Cancel"/> leads from each of them to "down" at once.
/// </summary>
public sealed partial class DroneManager : Component
{
    private const string RequestId = nameof(DroneManager);

    private readonly ProcessHandle _toggleProcess = new("DroneManager/Toggle");
    private readonly ProcessHandle _catchProcess = new("DroneManager/Catch");
    private AssetManager _assetManager = null!;
    private CameraManager _cameras = null!;
    private TouchCameraControls _controls = null!;
    private DroneClickHandler _clicks = null!;
    private ProcessManager _processes = null!;
    private LevelManager _levels = null!;
    private PlayerSpawner _playerSpawner = null!;
    private ScreenManager _screens = null!;
    private Showcase _showcase = null!;
    private ObjectiveShowcase _objectiveShowcase = null!;
    private FeatureService _features = null!;
    private CutsceneHandler _cutscenes = null!;
    private PlayerPlaceService _place = null!;
    private Level? _heldLevel;

    [Authored(Required = true)] private DroneActivationSettings activationSettings = null!;

    public event Action<float>? OnHeightChange;
    public event Action<float>? OnFovChange;

    /// <summary>The panels over the buildings are to show or to hide.</summary>
    public event Action<bool>? OnToggleUI;

    /// <summary>The camera leaves the player.</summary>
    public event Action? OnStartSequence;

    /// <summary>The camera is back with the player.</summary>
    public event Action? OnEndSequence;

    public event Action? OnUnlocked;
    public event Action? OnActivated;
    public event Action? OnDeactivated;
    public event Action? OnTransitionStarted;
    public event Action? OnTransitionEnded;

    [Authored(Required = true)] public TouchCameraSettingsRecord CameraSettings { get; private set; } = null!;
    [Authored(Required = true)] public DroneSelectableBuildingManager SelectableBuildingManager { get; private set; } = null!;

    public bool Active { get; private set; }

    /// <summary>True during the flights up and down.</summary>
    public bool Toggling { get; private set; }

    /// <summary>True from the throw to the landing. Unlike <see cref="Active"/>, it stays true while the map is open.</summary>
    public bool Airborne { get; private set; }

    /// <summary>The field of view of the player's camera when the drone took off.</summary>
    public float StartFov { get; private set; }

    /// <summary>It is 0 while the drone is down.</summary>
    public float MaxHeight { get; private set; }

    public bool Unlocked => _features.Unlocked(FeatureConstants.DRONE);

    public Player Player => _playerSpawner.Player!;

    private VirtualCamera Camera => _cameras.DroneCamera;

    private bool MayFly => _levels.Loaded && !_cutscenes.Playing && Player.Pawn.Alive;

    public void Construct(
        AssetManager assetManager, CameraManager cameras, TouchCameraControls controls, DroneClickHandler clicks, ProcessManager processes,
        LevelManager levels, PlayerSpawner playerSpawner, ScreenManager screens, Showcase showcase, ObjectiveShowcase objectiveShowcase,
        FeatureService features, CutsceneHandler cutscenes, PlayerPlaceService place)
    {
        (_assetManager, _cameras, _controls, _clicks, _processes, _levels) = (assetManager, cameras, controls, clicks, processes, levels);
        (_playerSpawner, _screens, _showcase, _objectiveShowcase) = (playerSpawner, screens, showcase, objectiveShowcase);
        (_features, _cutscenes, _place) = (features, cutscenes, place);
    }

    /// <summary>Turns the mode on without a flight. It lands instead if a cutscene or a level load has taken over while the map was open.</summary>
    public void Activate()
    {
        if (!MayFly || (!Toggling && _screens.Active is GameplayScreen))
        {
            Cancel();
            return;
        }
        HoldTown();
        Active = Airborne = true;
        (_controls.SettingsRecord, _controls.VirtualCamera, _controls.ZoomValue) = (CameraSettings, Camera, Camera.FieldOfView / CameraSettings.Fov);
        SetInput(true);
        if (!Toggling) _place.Arrive(PlayerPlace.Drone);
        OnActivated.TryInvoke();
    }

    /// <summary>Turns the mode off without a flight, and leaves the camera where it is.</summary>
    public void Deactivate()
    {
        KillSequences();
        ReleaseTown();
        SetInput(false);
        Active = false;
        OnDeactivated.TryInvoke();
    }

    /// <summary>Call this before the map closes, so that the town comes into sight where <see cref="OnCityExit"/> shows it.</summary>
    public void PrepareCityExit()
    {
        if (!Airborne && _levels.Loaded) Show(ViewOverPlayer());
    }

    /// <summary>Restores the drone's view after the map. The map can also be reached from a run, so the drone may not have flown before.</summary>
    public void OnCityExit()
    {
        if (!Airborne) TakePositionAtOnce();
        _cameras.VirtualCamera = Camera;
        OnToggleUI.TryInvoke(true);
        OnFovChange.TryInvoke(Camera.FieldOfView);
    }

    /// <summary>Shows the current objective's target, and returns to the drone's view afterwards.</summary>
    public void Showcase()
    {
        if (!_objectiveShowcase.Activate()) return;
        EnableShowcaseSettings();
        _objectiveShowcase.OnEnded -= OnShowcaseEnded;
        _objectiveShowcase.OnEnded += OnShowcaseEnded;
    }

    /// <summary>Hands the view to the showcase camera and stops the drone's input.</summary>
    public void EnableShowcaseSettings() => HandOver(_cameras.ShowcaseCamera, input: false);

    public void DisableShowcaseSettings() => HandOver(Camera, input: true);

    protected override void Starting()
    {
        var subscriptions = new Subscriptions(this);
        subscriptions.Add(() => _levels.OnUnload += OnLevelUnload, () => _levels.OnUnload -= OnLevelUnload);
        subscriptions.Add(() => _cutscenes.OnPlay += OnCutscenePlay, () => _cutscenes.OnPlay -= OnCutscenePlay);
        subscriptions.Add(() => _screens.OnActiveChanged += OnScreenChanged, () => _screens.OnActiveChanged -= OnScreenChanged);
        subscriptions.Add(() => _controls.OnFovChange += OnZoomed, () => _controls.OnFovChange -= OnZoomed);
        subscriptions.Add(() => _features.OnUnlocked += OnFeatureUnlocked, () => _features.OnUnlocked -= OnFeatureUnlocked);
        LoadDrone();
    }

    protected override void Destroying() => KillSequences();

    private void HoldTown()
    {
        Player.Deactivate(RequestId);
        (_heldLevel = _levels.Active)?.DisableNpcs(RequestId);
    }

    private void ReleaseTown()
    {
        Player.Activate(RequestId);
        if (_heldLevel.IsAlive()) _heldLevel.EnableNpcs(RequestId);
        _heldLevel = null;
    }

    private void SetInput(bool enabled)
    {
        // A building that was tapped during the flight up would open its screen, and the overview would then replace it.
        _clicks.Enabled = enabled && !Toggling;
        if (enabled) _controls.Enable(RequestId);
        else _controls.Disable(RequestId);
    }

    /// <summary>A popup or a showcase can end after the mode has, and must not take the controls then.</summary>
    private void HandOver(VirtualCamera camera, bool input)
    {
        if (!Active) return;
        OnHeightChange.TryInvoke(camera.Transform.Position.Y);
        OnFovChange.TryInvoke(camera.FieldOfView);
        SetInput(input);
    }

    private void OnShowcaseEnded()
    {
        _objectiveShowcase.OnEnded -= OnShowcaseEnded;
        DisableShowcaseSettings();
    }

    private void OnZoomed(float fov)
    {
        if (Active) OnFovChange.TryInvoke(fov);
    }

    private void OnScreenChanged(ActiveScreenChangeArgs change)
    {
        if (!Active || change.Opened is null) return;
        // The street's screen has no button that lands the drone.
        if (change.Opened is GameplayScreen) Cancel();
        // The popup of a business keeps the view while the player visits the shop.
        else SetInput(change.Opened is OverviewScreen && !change.Opened.Popups.Active.OfType<BusinessPopup>().Any());
    }

    private void OnLevelUnload(Level level)
    {
        if (Airborne || Toggling) Cancel();
    }

    private void OnCutscenePlay(Cutscene cutscene)
    {
        if (Active || Toggling) Cancel();
    }

    private void OnFeatureUnlocked(string feature)
    {
        if (feature == FeatureConstants.DRONE) OnUnlocked.TryInvoke();
    }
}
