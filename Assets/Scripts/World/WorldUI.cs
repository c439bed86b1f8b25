using System;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Cutscenes;
using Tarnwick.Drone;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups;
using Tarnwick.Utility.Extensions;
using Tarnwick.Utility.Showcases;

namespace Tarnwick.Worlds;

/// <summary>
/// The base of every panel that stands in the world. It fades its canvas out while the player is far away, and during
/// cutscenes, showcases, popups and the drone's overview. A subclass that overrides a hook calls the base hook first.
/// </summary>
public class WorldUI : Component, ISearchable
{
    private const float CULL_DURATION = 0.1f;

    private Showcase _showcase = null!;
    private ScreenManager _screenManager = null!;
    private CameraManager _cameraManager = null!;
    private PopupsManager? _popups;
    private GroupFade? _fade;

    public event Action? OnCanvasCulledChanged;

    /// <summary>It must be on a child object, because that object is switched off while the panel is culled.</summary>
    [Authored(Required = true)] public Canvas Canvas { get; private set; } = null!;

    [Authored(Required = true)] public CanvasGroup CanvasGroup { get; private set; } = null!;

    /// <summary>The squared distance in metres beyond which the panel is culled: 25 means 5 m. At 0 it is 20.</summary>
    [Authored] public float CullDistance { get; private set; }

    [Authored] public bool VisibleInOverview { get; private set; }

    /// <summary>The <see cref="WorldObjectTracker"/> sets it ten times a second, which also checks all other reasons to cull.</summary>
    public bool Culled
    {
        get;
        set
        {
            field = value;
            UpdateCanvasCulling();
        }
    }

    protected DroneManager DroneManager { get; private set; } = null!;
    protected CutsceneHandler CutsceneHandler { get; private set; } = null!;
    protected bool CanvasCulled { get; set; }
    protected SceneObject CanvasGameObject => Canvas.Object;

    protected virtual bool ShouldCullCanvas => Culled || CutsceneHandler.Playing || CullableWorldPopupActive() || OverviewCull();

    public void Construct(Showcase showcase, ScreenManager screenManager, DroneManager droneManager, CutsceneHandler cutsceneHandler, CameraManager cameras) =>
        (_showcase, _screenManager, DroneManager, CutsceneHandler, _cameraManager) = (showcase, screenManager, droneManager, cutsceneHandler, cameras);

    protected bool CullableWorldPopupActive() => _showcase.Request != default || _screenManager.Active is { Popups.CullWorldUI: true };

    protected bool OverviewCull() => !VisibleInOverview && DroneManager.Active;

    protected void UpdateCanvasCulling()
    {
        if (ShouldCullCanvas == CanvasCulled) return;
        CanvasCulled = !CanvasCulled;
        OnCanvasCulledChanged.TryInvoke();
        _fade ??= new GroupFade(CanvasGroup, CanvasGameObject);
        if (CanvasCulled) _fade.Hide(CULL_DURATION, Ease.InSine);
        else _fade.Show(CULL_DURATION, Ease.OutSine);
    }

    protected override void Starting()
    {
        Canvas.WorldCamera = _cameraManager.WorldUICamera;
        DroneManager.OnStartSequence += Cull;
        DroneManager.OnEndSequence += Uncull;
        _screenManager.OnActiveChanged += OnScreenChanged;
        FollowPopups(_screenManager.Active);
    }

    protected override void Disabling()
    {
        if (_fade is { Running: true }) _fade.Set(!CanvasCulled);
    }

    protected override void Destroying()
    {
        DroneManager.OnStartSequence -= Cull;
        DroneManager.OnEndSequence -= Uncull;
        _screenManager.OnActiveChanged -= OnScreenChanged;
        FollowPopups(null);
    }

    private void Cull() => Culled = true;

    private void Uncull() => Culled = false;

    private void OnScreenChanged(ActiveScreenChangeArgs change) => FollowPopups(change.Opened);

    private void FollowPopups(UIScreen? screen)
    {
        _popups?.OnOpen -= OnPopupOpen;
        _popups = screen?.Popups;
        _popups?.OnOpen += OnPopupOpen;
    }

    private void OnPopupOpen(UIPopup popup)
    {
        if (popup.CullWorldUI) Cull();
    }
}
