using System.Numerics;
using Engine;
using Tarnwick.UIManagement.DebounceService;
using Tarnwick.UIManagement.Popups;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Buttons;

/// <summary>
/// What the player presses anywhere in the game. It gives way under the finger and springs back, comes and goes, and can
/// beat to be noticed. While it or the view that it belongs to is on its way, it takes no input.
/// </summary>
public class Button : CanvasComponent, IPointerDown, IPointerUp, IPointerClick
{
    private IClickDebounceService _debounceService = null!;
    private ButtonPose? _pose;
    private Sequence? _visibility;
    private Sequence? _animation;
    private bool? _visible;
    private bool? _pulses;
    private bool _interactable = true;
    private bool _pointerDown;
    private bool _loading;

    /// <summary>What shrinks under the finger. Leave the object itself out, or its edge slips from under the finger.</summary>
    [Authored] private RectTransform?[] rects = [];

    /// <summary>What darkens under the finger.</summary>
    [Authored] private Graphic?[] graphics = [];

    /// <summary>What makes room for the spinner while the button waits for something.</summary>
    [Authored] private Graphic[] content = [];

    [Authored] private SceneObject? spinner;

    /// <summary>Acts as soon as it is touched.</summary>
    [Authored] private bool instant;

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
    [Authored] private Curve popCurve = new(new CurveKey(0, 1), new CurveKey(0.1f, 1.12f), new CurveKey(0.2f, 1));
    [Authored] private Curve pulseCurve = new(new CurveKey(0, 1), new CurveKey(0.35f, 1.06f), new CurveKey(0.7f, 1), new CurveKey(1.4f, 1));
    [Authored] private UIScreen? screen;
    [Authored] private UIPopup? popup;

    [Authored] public AuthoredEvent OnClick { get; private set; } = new();

    public bool Interactable
    {
        get => _interactable && screen is not { Toggling: true } && popup is not { Toggling: true } && CanvasGroup.AllowInput(Transform);
        set
        {
            _interactable = value;
            if (!value) ReturnToRest();
        }
    }

    /// <summary>Beats until somebody presses it, and again afterwards.</summary>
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

    public bool Visible => _visible ??= StartVisible();

    public bool ActiveAndVisible => Object.ActiveInHierarchy && Visible && !_visibility.Running();

    private ButtonPose Pose => _pose ??= new ButtonPose(rects, graphics);

    public void Construct(IClickDebounceService debounceService) => _debounceService = debounceService;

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

    /// <summary>Jumps once.</summary>
    public void Pop()
    {
        if (ActiveAndVisible) Replace(ref _animation, Pose.Along(popCurve)).OnComplete(Pulse);
    }

    /// <summary>After the sizes of its parts were changed by hand.</summary>
    public void ResetRects() => Pose.CaptureRects();

    public virtual void Click() => OnClick.Invoke();

    public virtual void OnPointerDown(PointerEvent pointer)
    {
        if (!pointer.IsPrimary || !ActiveAndVisible || !Interactable) return;
        if (instant)
        {
            Click();
            return;
        }
        _pointerDown = true;
        Replace(ref _animation, Pose.ToPressed(selectedScaleMultiplier, selectedColorMultiplier, selectDuration, selectEase));
    }

    public virtual void OnPointerUp(PointerEvent pointer)
    {
        if (!_pointerDown) return;
        _pointerDown = false;
        if (ActiveAndVisible) Replace(ref _animation, Pose.ToRest(deselectDuration, deselectEase)).OnComplete(Pulse);
    }

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (instant || !pointer.IsPrimary || !ActiveAndVisible || !Interactable || !_debounceService.Clickable) return;
        _debounceService.Register();
        Click();
    }

    protected override void Enabling()
    {
        if (_loading) ShowLoading(true);
        Pulse();
    }

    protected override void Disabling()
    {
        ShowLoading(false);
        if (!_visibility.Running() && !_animation.Running() && !_pointerDown) return;
        _visibility?.Kill();
        _animation?.Kill();
        _pointerDown = false;
        if (Visible) Pose.Rest();
        else Pose.Vanish();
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
        if (PulseEnabled && ActiveAndVisible && Interactable && !_pointerDown) Replace(ref _animation, Pose.Along(pulseCurve)).Loop();
    }

    private void ShowLoading(bool loading)
    {
        foreach (var graphic in content) graphic.Enabled = !loading;
        spinner?.SetActive(loading);
    }

    private Sequence Replace(ref Sequence? running, Sequence next)
    {
        running?.Kill();
        return running = next.For(this).Unscaled(unscaledTime);
    }
}
