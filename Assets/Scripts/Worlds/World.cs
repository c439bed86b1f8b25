/*
 * Holds the map's state and runs the four steps that the world manager calls in turn: Open,
 * Opened, Close and Closed. Each step sets State first, does its work on the camera, screens and
 * panels, and raises its event last, so listeners see the finished step. Handlers that should live
 * only while the map is open go into _whileOpen, which Close empties. On Open an unfinished intro
 * comes first, then a claimable district, and otherwise the overview screen. Construct must run
 * before any of this, since it fills the services and the selection handler.
 */
using System;
using System.Numerics;
using System.Threading.Tasks;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.AssetManagement.Keys;
using Tarnwick.CameraService;
using Tarnwick.Core;
using Tarnwick.Cutscenes;
using Tarnwick.Objectives.UI;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds.Cities;
using Tarnwick.Worlds.Districts;

namespace Tarnwick.Worlds;

/// <summary>
/// The usual round is Closed, Opening, Opened, Closing, Closed. An immediate close can also go from
/// Opening straight to Closing, so Opened isn't certain to occur.
/// </summary>
public enum WorldState
{
    Opening = 0,
    Opened = 1,
    Closing = 2,
    Closed = 3,
}

/// <summary>The root of the map's scene. The <see cref="WorldManager"/> takes it through its states, and all else on the map follows its events.</summary>
public sealed partial class World : Component
{
    private const string RequestId = nameof(World);

    private ILogger _logger = null!;
    private AssetManager _assetManager = null!;
    private ScreenManager _screenManager = null!;
    private WorldManager _worldManager = null!;
    private WorldRepository _repository = null!;
    private UIManager _uiManager = null!;
    private UIResourcePanel _resourcePanel = null!;
    private ObjectivePanelUI _objectivePanel = null!;
    private WorldObjectiveShowcase _objectiveShowcase = null!;
    private WorldLocationObjectiveService _locationObjectives = null!;
    private TouchCameraControls _touchCamera = null!;
    /// <summary>
    /// Filled by Open with the intro handlers and by Opened with the selection handlers.
    /// </summary>
    private Subscriptions _whileOpen = null!;

    /// <summary>These popups are loaded ahead, so that they open without a wait.</summary>
    [Authored] private AssetKey[] popupAssetKeys = [];

    public event Action? OnOpen;
    public event Action? OnOpened;
    public event Action? OnClose;
    public event Action? OnClosed;
    public event Action? OnIntroPlay;
    public event Action? OnIntroComplete;

    /// <summary>What moves by itself, such as clouds and boats. It is hidden while the intro plays.</summary>
    [Authored(Required = true)] public SceneObject Effects { get; private set; } = null!;

    [Authored] public Cutscene? IntroCutscene { get; private set; }
    [Authored(Required = true)] public City[] Cities { get; private set; } = [];
    [Authored(Required = true)] public VirtualCamera VirtualCamera { get; private set; } = null!;
    [Authored(Required = true)] public CameraOffset VirtualCameraOffset { get; private set; } = null!;
    [Authored(Required = true)] public TouchCameraSettingsRecord TouchCameraSettingsRecord { get; private set; } = null!;

    /// <summary>
    /// Set explicitly, because the enum's zero value is Opening and a map that was never opened
    /// would otherwise count as opening.
    /// </summary>
    public WorldState State { get; private set; } = WorldState.Closed;
    /// <summary>
    /// Worked out anew on each Open and set to false when the intro ends. The world manager reads
    /// it after Open to decide whether to play the cutscene.
    /// </summary>
    public bool IntroAvailable { get; private set; }
    public ClickHandler ClickHandler { get; private set; } = null!;
    public SelectionHandler SelectionHandler { get; private set; } = null!;

    /// <summary>
    /// Cities needs at least one entry, as an empty array makes this throw.
    /// </summary>
    public City ActiveCity => Cities[0];

    public Quaternion CameraRotation => Rotations.FromEuler(TouchCameraSettingsRecord.Rotation);

    /// <summary>From the point that the camera looks at to the camera.</summary>
    public Vector3 CameraOffset => Vector3.Transform(-Vector3.UnitZ, CameraRotation) * TouchCameraSettingsRecord.Distance;

    /// <summary>The district that the story asks for.</summary>
    public District? ObjectiveDistrict => _objectiveShowcase.ActiveDistrict;

    /// <summary>
    /// The camera looks at the story's district if there is one, and otherwise at the home position
    /// of the active city.
    /// </summary>
    public Vector3 InitialCameraPosition => ObjectiveDistrict?.Position ?? ActiveCity.HomePosition;

    public void Construct(
        ClickHandler clickHandler, SelectionHandler selectionHandler, ILogger logger, AssetManager assetManager, ScreenManager screenManager,
        WorldManager worldManager, WorldRepository repository, UIResourcePanel resourcePanel, ObjectivePanelUI objectivePanel,
        WorldObjectiveShowcase objectiveShowcase, WorldLocationObjectiveService locationObjectives, TouchCameraControls touchCamera, UIManager uiManager)
    {
        (ClickHandler, SelectionHandler, _logger, _assetManager, _screenManager) = (clickHandler, selectionHandler, logger, assetManager, screenManager);
        (_worldManager, _repository, _uiManager, _resourcePanel, _objectivePanel) = (worldManager, repository, uiManager, resourcePanel, objectivePanel);
        (_objectiveShowcase, _locationObjectives, _touchCamera, _whileOpen) = (objectiveShowcase, locationObjectives, touchCamera, new Subscriptions(this));
    }

    public void Open()
    {
        State = WorldState.Opening;
        // False when there is no cutscene or its entity is already completed.
        IntroAvailable = IntroCutscene is { Entity.Completed: false };
        TakeTouchCamera();
        // The position is the point to look at plus CameraOffset, which is the backward axis
        // turned by the camera's rotation and scaled by its distance. With no rotation and a
        // distance of 100, the camera stands at (0, 0, -100) from that point.
        VirtualCamera.Transform.SetPose(InitialCameraPosition + CameraOffset, CameraRotation);
        if (IntroAvailable)
        {
            // These handlers must be in place before Open returns, because the world manager plays
            // the cutscene after that. The overview screen isn't opened here in this case:
            // OnIntroEnded does it.
            _whileOpen.Add(IntroCutscene!.OnPlay, OnIntroStarted);
            _whileOpen.Add(IntroCutscene.OnComplete, OnIntroEnded);
        }
        else if (ActiveCity.TryGetClaimableDistrict(out var district)) SetClaimableDistrict(district);
        else EnsureScreen<OverviewScreen>(animate: true);
        OnOpen.TryInvoke();
    }

    public void Opened()
    {
        State = WorldState.Opened;
        // The window may have changed its shape on the way here.
        TakeTouchCamera();
        // Touch control stays off here while a district waits to be claimed, so the player can't
        // move the camera during the claim.
        if (ActiveCity.ClaimableDistrict is { } district) district.ClaimAsync(OnDistrictClaimed);
        else _touchCamera.Enable(RequestId);
        FollowSelection();
        OnOpened.TryInvoke();
    }

    public void Close()
    {
        State = WorldState.Closing;
        // Cleared first, so that selection changes during the closing no longer move the camera or
        // open popups.
        _whileOpen.Clear();
        // A claim that is cut short would keep the selection locked.
        if (ActiveCity.ClaimableDistrict is not null) ActiveCity.ClaimableDistrict = null;
        _touchCamera.Disable(RequestId);
        _touchCamera.ResetCamera();
        OnClose.TryInvoke();
    }

    public void Closed()
    {
        State = WorldState.Closed;
        // The objective panel may still be hidden by a selected district, and the handler that
        // would show it again was removed in Close. Both panels are therefore shown here whatever
        // happened before.
        _resourcePanel.Show(RequestId);
        _objectivePanel.ShowInstant(RequestId);
        OnClosed.TryInvoke();
    }

    protected override void Starting()
    {
        VirtualCamera.FieldOfView = TouchCameraSettingsRecord.ZoomFovRange.Max;
        PreloadAssetsAsync().Forget();
    }

    private void TakeTouchCamera()
    {
        // The zoom value is the start field of view relative to the base one: a StartFov of 30
        // with a Fov of 60 gives 0.5. Camera and zoom must be set together, or the touch controls
        // would start from a zoom that the camera doesn't show.
        var settings = TouchCameraSettingsRecord;
        VirtualCamera.FieldOfView = settings.StartFov;
        (_touchCamera.ZoomValue, _touchCamera.VirtualCamera, _touchCamera.SettingsRecord) = (settings.StartFov / settings.Fov, VirtualCamera, settings);
    }

    private async Task PreloadAssetsAsync()
    {
        foreach (var key in popupAssetKeys)
        {
            // Waiting a frame before each key spreads the requests out, and Lifetime ends the loop
            // together with this component. A null or unknown key is logged and the rest still
            // load.
            await Tasks.NextFrame(Lifetime);
            if (key is null) _logger.Error("[World] Failed to preload popup with null key");
            else if (_assetManager.Assets.TryGetValue(key, out var popup)) _assetManager.RequestComponent<UIPopup>(popup);
            else _logger.Error($"[World] Failed to preload popup asset with id {key.Id}");
        }
    }

    private void OnIntroStarted()
    {
        Effects.SetActive(false);
        OnIntroPlay.TryInvoke();
    }

    private void OnIntroEnded()
    {
        // Cleared before the event is raised, so listeners to OnIntroComplete already see that no
        // intro is left.
        IntroAvailable = false;
        Effects.SetActive(true);
        EnsureScreen<OverviewScreen>(animate: false);
        OnIntroComplete.TryInvoke();
    }

    private void EnsureScreen<T>(bool animate) where T : UIScreen
    {
        // A screen of this type that is already active is kept, not opened a second time.
        if (_screenManager.Active is not T) _screenManager.Open<T>(animate);
    }
}
