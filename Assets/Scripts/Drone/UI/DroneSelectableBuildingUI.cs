using System;
using System.Numerics;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Worlds;

namespace Tarnwick.Drone.UI;

/// <summary>The panel over a building in the drone's view: a label with its name, and the menu that a selection opens.</summary>
public class DroneSelectableBuildingUI : WorldUI
{
    private const float LabelFadeDuration = 0.75f;

    private TouchCameraControls _controls = null!;
    private WorldObjectTracker _tracker = null!;
    private Vector3 _startScale;
    private float _zoom = 1;
    private Sequence? _hiding;
    private bool _shown;

    [Authored(Required = true)] private SceneObject deselectedLabel = null!;
    [Authored(Required = true)] private CanvasGroup deselectedLabelCanvasGroup = null!;
    [Authored(Required = true)] private CanvasRaycaster raycaster = null!;

    /// <summary>Where the player stands doesn't matter from above, so the distance check is left out.</summary>
    protected override bool ShouldCullCanvas => !_shown || CutsceneHandler.Playing || CullableWorldPopupActive();

    public void Construct(TouchCameraControls controls, WorldObjectTracker tracker) => (_controls, _tracker) = (controls, tracker);

    public virtual bool SelectionAllowed() => true;

    public void OnSelected() => HideLabelsInstant();

    /// <summary>Subclasses bring their label up to date here.</summary>
    public virtual void ShowLabels() => ShowLabelsInstant();

    public void ShowLabelsInstant() => SetLabel(true);

    public void HideLabelsInstant() => SetLabel(false);

    [Callable]
    public void HideLabels() => FadeLabel(delay: 1);

    [Callable]
    public void HideLabelsOnEnter() => FadeLabel(delay: 2);

    protected virtual void OnToggleUI(bool shown)
    {
        _shown = shown;
        UpdateCanvasCulling();
    }

    protected override void Starting()
    {
        base.Starting();
        _startScale = Canvas.Transform.LocalScale;
        CanvasCulled = true;
        CanvasGameObject.SetActive(false);
        // The tracker repeats the culling check, which brings the panel back after a popup. It doesn't know panels that appear later, like the van's.
        _tracker.WorldUIs.Appendable.Enqueue(this);

        // These also run while the map has switched the level off.
        var (subscriptions, drone) = (new Subscriptions(this), DroneManager);
        subscriptions.Add(() => drone.OnActivated += FollowActive, () => drone.OnActivated -= FollowActive);
        subscriptions.Add(() => drone.OnDeactivated += FollowActive, () => drone.OnDeactivated -= FollowActive);
        subscriptions.Add(() => drone.OnFovChange += OnFovChange, () => drone.OnFovChange -= OnFovChange);
        subscriptions.Add(() => drone.OnToggleUI += OnToggleUI, () => drone.OnToggleUI -= OnToggleUI);
        subscriptions.Add(() => drone.OnEndSequence += Hide, () => drone.OnEndSequence -= Hide);
        subscriptions.Add(() => _controls.OnDragged += OnDragged, () => _controls.OnDragged -= OnDragged);
        OnCanvasCulledChanged += OnCullingChanged;
        FollowActive();
        OnToggleUI(drone.Active);
    }

    /// <summary>The panel keeps its size on the screen, however far the building is, so that it can always be read.</summary>
    protected override void LateUpdating()
    {
        if (CanvasCulled) return;
        var camera = Canvas.WorldCamera!.Transform;
        var depth = Vector3.Dot(Transform.Position - camera.Position, camera.Forward);
        Canvas.Transform.LocalScale = _startScale * _zoom * MathF.Max(depth / DroneManager.CameraSettings.Distance, 0.1f);
    }

    private void FollowActive() => raycaster.Enabled = DroneManager.Active;

    private void OnFovChange(float fov) => _zoom = fov / DroneManager.CameraSettings.Fov;

    private void Hide() => OnToggleUI(false);

    private void OnDragged()
    {
        if (!CanvasCulled && !deselectedLabel.ActiveSelf) ShowLabels();
    }

    private void OnCullingChanged()
    {
        if (!CanvasCulled) ShowLabels();
    }

    private void SetLabel(bool visible)
    {
        _hiding?.Kill();
        deselectedLabelCanvasGroup.Alpha = visible ? 1 : 0;
        deselectedLabel.SetActive(visible);
    }

    private void FadeLabel(float delay)
    {
        if (!deselectedLabel.ActiveSelf) return;
        _hiding?.Kill();
        _hiding = new Sequence().Wait(delay).Append(deselectedLabelCanvasGroup.FadeTo(0, LabelFadeDuration))
            .Call(() => deselectedLabel.SetActive(false)).Unscaled().For(this);
    }
}
