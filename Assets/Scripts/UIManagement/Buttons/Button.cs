using System.Numerics;
using Corvane.PoolManagement;
using Engine;
using Packages.Vibration;
using Tarnwick.AssetManagement;
using Tarnwick.Players;
using Tarnwick.UIManagement.DebounceService;
using Tarnwick.UIManagement.Popups;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Buttons;

/// <summary>
/// The game's standard button. It shrinks while pressed, animates when shown or hidden, and can pulse to draw attention. It ignores
/// input while it or its view is animating in or out, and while the player is on the way to another place.
/// </summary>
public class Button : CanvasComponent, IPointerDown, IPointerUp, IPointerClick
{
    private AssetManager _assetManager = null!;
    private IClickDebounceService _debounceService = null!;
    private PlayerPlaceService? _place;
    private Borrowed<Components.Loading>? _loadingIcon;
    private ButtonPose? _pose;
    private Sequence? _visibility;
    private Sequence? _animation;
    private bool? _visible;
    private bool? _pulses;
    private Vector3? _scaleMultiplier;
    private bool _interactable = true;
    private bool _pointerDown;
    private bool _loading;

    /// <summary>These shrink while pressed. Don't list the button's own rectangle, or its edge moves away from the pointer.</summary>
    [Authored] private RectTransform?[] rects = [];

    /// <summary>These darken while pressed.</summary>
    [Authored] private Graphic?[] graphics = [];

    /// <summary>These are hidden while the spinner shows.</summary>
    [Authored] private Graphic[] content = [];

    [Authored] private Vector2 loadingIconOffset = new(0, 5);

    /// <summary>If true, the button fires on press instead of on release.</summary>
    [Authored] private bool instant;

    [Authored] private Vibration.Type vibrationType = Vibration.Type.Selection;
    [Authored] private bool autoPulse;
    [Authored] private bool unscaledTime = true;
    [Authored] private Ease showEase = Ease.OutBack;
    [Authored] private Ease hideEase = Ease.OutCubic;
    [Authored] private Ease selectEase = Ease.OutCubic;
    [Authored] private Ease deselectEase = Ease.OutCubic;
    [Authored] private float showDuration = 0.2f;
    [Authored] private float hideDuration = 0.15f;
    [Authored] private float selectDuration = 0.1f;
    [Authored] private float deselectDuration = 0.1f;
    [Authored] private Color selectedColorMultiplier = new(0.9f, 0.9f, 0.9f, 1);
    [Authored] private Vector3 selectedScaleMultiplier = new(0.9f, 0.9f, 0.9f);
    [Authored] private Curve? popCurve;
    [Authored] private Curve? pulseCurve;
    [Authored] private UIScreen? _screen;
    [Authored] private UIPopup? _popup;

    [Authored] private ButtonKey key;

    [Authored] public AuthoredEvent OnClick { get; set; } = new();

    /// <summary>
    /// Whether a double click presses it only once, because the second press would cost something or take back the first. A <see
    /// cref="Motions.ServerButton"/> sees to that by itself.
    /// </summary>
    [Authored] public bool IgnoresDoubleClicks { get; set; }

    /// <summary>The keys that press it.</summary>
    public virtual ButtonKey Key { get => key; set => key = value; }

    /// <summary>
    /// What it buys, takes or opens, if the same button may later stand for something else. The keys let go of it then, so that nobody buys
    /// what has come up in place of his choice.
    /// </summary>
    public object? Subject { get; set; }

    /// <summary>True while a lesson points at it. The keys that go on then press this button before any other.</summary>
    public bool PointedAt { get; set; }

    /// <summary>When its last press led to nothing, such as for want of planks. The keys that go on press something else then.</summary>
    public double? RefusedAt { get; set; }

    public bool Interactable
    {
        get => _interactable && _screen is not { Toggling: true } && _popup is not { Toggling: true };
        set
        {
            if (_interactable && !value) ReturnToRest();
            _interactable = value;
        }
    }

    /// <summary>Makes the button pulse whenever it isn't pressed.</summary>
    public bool PulseEnabled
    {
        get => _pulses ??= autoPulse;
        set
        {
            _pulses = value;
            if (value) Pulse();
            else if (!_pointerDown) ReturnToRest();
        }
    }

    /// <summary>Shows a spinner in place of its content.</summary>
    public bool Loading
    {
        get => _loading;
        set
        {
            _loading = value;
            ShowLoading(value);
        }
    }

    /// <summary>Setting this only stores the flag; it doesn't show or hide the button.</summary>
    public bool Visible
    {
        get => _visible ??= StartVisible();
        set => _visible = value;
    }

    /// <summary>The scale of the button's parts while it is pressed, regardless of their normal scale.</summary>
    public Vector3 ScaleMultiplier
    {
        get => _scaleMultiplier ??= selectedScaleMultiplier;
        set => _scaleMultiplier = value;
    }

    public Curve PopCurve => popCurve is { Keys.Count: > 0 } ? popCurve : _assetManager.Curves.UIButtons.Pop;

    public Curve PulseCurve => pulseCurve is { Keys.Count: > 0 } ? pulseCurve : _assetManager.Curves.UIButtons.Pulse;

    public ButtonRectTransformData[] RectTransforms => Pose.Rects;

    public ButtonGraphicData[] Graphics => Pose.Graphics;

    public bool ActiveAndVisible => Object.ActiveInHierarchy && Visible && !_visibility.Running();

    public bool TakesInput => ActiveAndVisible && Interactable && _place is not { OnTheWay: true } && CanvasGroup.AllowInput(Transform);

    private ButtonPose Pose => _pose ??= new ButtonPose(rects, graphics);

    /// <summary>Buttons that belong to the program and not to the game, such as those of the login panel, know no place.</summary>
    public void Construct(AssetManager assetManager, PoolManager poolManager, IClickDebounceService debounceService, PlayerPlaceService? place = null)
    {
        _place = place;
        _assetManager = assetManager;
        _debounceService = debounceService;
        _loadingIcon ??= new Borrowed<Components.Loading>(poolManager);
    }

    public void Show()
    {
        if (Visible) return;
        _visible = true;
        Replace(ref _visibility, Pose.ToRest(showDuration, showEase)).OnComplete(Pulse);
        Object.SetActive(true);
    }

    public void ShowInstant()
    {
        if (Visible) return;
        _visible = true;
        _visibility?.Kill();
        Pose.Rest();
        Object.SetActive(true);
        Pulse();
    }

    public void Hide()
    {
        if (!Object.ActiveInHierarchy)
        {
            HideInstant();
            return;
        }
        if (!Visible) return;
        _visible = false;
        _animation?.Kill();
        Replace(ref _visibility, Pose.ToNothing(hideDuration, hideEase)).OnComplete(() => Object.SetActive(false));
    }

    public void HideInstant()
    {
        _visible = false;
        _visibility?.Kill();
        _animation?.Kill();
        Object.SetActive(false);
        Pose.Vanish();
    }

    /// <summary>Plays a single bounce.</summary>
    public void Pop()
    {
        if (ActiveAndVisible) Replace(ref _animation, Pose.Along(PopCurve)).OnComplete(Pulse);
    }

    /// <summary>Call this after resizing the button's parts in code.</summary>
    public void ResetRects() => Pose.CaptureRects();

    public void SetScaleMultiplier(Vector3 scale) => ScaleMultiplier = scale;

    /// <summary>Takes the current scales as the rest pose, and sets the scale for the press.</summary>
    public void SetFeedbackScale(Vector3 scale)
    {
        ResetRects();
        ScaleMultiplier = scale;
    }

    public void ResetToDefaults()
    {
        ResetRects();
        ScaleMultiplier = selectedScaleMultiplier;
    }

    public virtual void Click()
    {
        Vibration.Play(vibrationType);
        RefusedAt = null;
        OnClick.Invoke();
    }

    public virtual void OnPointerDown(PointerEvent pointer)
    {
        if (!pointer.IsPrimary || !TakesInput) return;
        if (instant)
        {
            Click();
            return;
        }
        _pointerDown = true;
        Replace(ref _animation, Pose.ToPressed(ScaleMultiplier, selectedColorMultiplier, selectDuration, selectEase));
    }

    public virtual void OnPointerUp(PointerEvent pointer)
    {
        // The release counts even if the button no longer takes input; otherwise it would stay pressed.
        if (!pointer.IsPrimary || !_pointerDown) return;
        _pointerDown = false;
        if (ActiveAndVisible) Replace(ref _animation, Pose.ToRest(deselectDuration, deselectEase)).OnComplete(Pulse);
    }

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (instant || !pointer.IsPrimary || !TakesInput || !_debounceService.Clickable) return;
        if (_debounceService.IsSecondPress(this)) return;
        _debounceService.Register(this, pointer.Position);
        Click();
    }

    protected override void Enabling()
    {
        if (_loading) ShowLoading(true);
        Pulse();
    }

    protected override void Disabling()
    {
        if (_loading) ShowLoading(false);
        if (!_visibility.Running() && !_animation.Running() && !_pointerDown) return;
        _visibility?.Kill();
        _animation?.Kill();
        _pointerDown = false;
        if (Visible) Pose.Rest();
        // The object must go too, or it would bar the way unseen once its panel is back.
        else HideInstant();
    }

    private bool StartVisible()
    {
        if (!Object.ActiveSelf) Pose.Vanish();
        return Object.ActiveSelf;
    }

    private void ReturnToRest()
    {
        if (ActiveAndVisible) Replace(ref _animation, Pose.ToRest(deselectDuration, deselectEase));
    }

    private void Pulse()
    {
        if (PulseEnabled && ActiveAndVisible && Interactable && !_pointerDown) Replace(ref _animation, Pose.Along(PulseCurve)).Loop();
    }

    private void ShowLoading(bool loading)
    {
        if (loading && !Object.ActiveInHierarchy) return;
        foreach (var graphic in content) graphic.Enabled = !loading;
        if (loading) _loadingIcon!.Take(_assetManager.References.LoadingIcon, Transform, loadingIconOffset);
        else _loadingIcon?.Return();
    }

    private Sequence Replace(ref Sequence? running, Sequence next)
    {
        running?.Kill();
        return running = next.For(this).Unscaled(unscaledTime);
    }
}
