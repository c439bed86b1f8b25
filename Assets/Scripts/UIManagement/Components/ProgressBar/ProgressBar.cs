/*
 * Sends a fill image to a given progress, at once or in a glide, and keeps an effect pivot on the
 * moving edge. SetProgress starts or redirects the one fill tween, whose end leads to Arrive; that
 * checks for completion, runs the caller's callback and gives the trails back. SetProgressInstant
 * cuts the tween and checks for completion itself. Fading is independent of the fill and goes
 * through Visible and GroupFade. Construct has to run before a trail plays or an error is logged.
 */
using System;
using System.Numerics;
using Corvane.PoolManagement;
using Engine;
using Tarnwick.Core;
using Tarnwick.Packages.SlicedFilledImage;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Components.ProgressBar;

/// <summary>A bar whose fill glides to each new value, also while the game is paused.</summary>
public class ProgressBar : CanvasComponent
{
    /// <summary>
    /// A smaller change jumps: 0.5 to 0.504 is set at once, 0.5 to 0.51 glides.
    /// </summary>
    private const float SmallestGlide = 0.005f;

    private ILogger _logger = null!;
    private Borrowed<ParticleSystem>? _increaseTrail;
    private Borrowed<ParticleSystem>? _decreaseTrail;
    private GroupFade? _fade;
    private Tween<float>? _fillTween;
    /// <summary>
    /// Belongs to the current glide only. A redirect replaces it, and an instant change clears it.
    /// </summary>
    private Action? _onAnimationComplete;
    /// <summary>
    /// Null until the first read or write of Visible; a read then takes over the object's own
    /// active state.
    /// </summary>
    private bool? _visible;

    [Authored] private bool useColorPresets = true;
    [Authored] private bool useSecondaryColors;
    [Authored] private ProgressBarRecord? progressBarRecord;

    /// <summary>What it shows whenever it is switched on.</summary>
    [Authored] private ProgressBarColorPreset colorPreset;

    [Authored] private bool showTrailFX;
    [Authored] private TrailFXType trailFXType;
    [Authored] private Ease fillAnimationEase = Ease.OutCubic;
    [Authored] private FillDurationType fillDurationType;
    [Authored] private float fillAnimationDuration = 0.1f;
    [Authored] private float fullProgressDurationInSeconds = 5;
    [Authored] private float visibilityAnimationDuration = 0.1f;
    [Authored] private bool clearEventsOnComplete = true;
    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;

    public enum FillDurationType
    {
        /// <summary>Every change takes the same time.</summary>
        Static = 0,

        /// <summary>A larger change takes longer.</summary>
        Dynamic = 1,
    }

    public enum TrailFXType
    {
        Primary = 0,
        Secondary = 1,
    }

    /// <summary>The fill has arrived at full.</summary>
    public event Action? OnCompleted;

    [Authored(Required = true)] public SlicedFilledImage FillImage { get; set; } = null!;

    /// <summary>Follows the edge of the fill. Hang it on the lower left corner of the fill.</summary>
    [Authored] public RectTransform? TrailPivot { get; set; }

    [Authored] public Label? Title { get; set; }
    [Authored] public Image? BackgroundImage { get; set; }
    [Authored] public ProgressBarTitleAnimator? TitleAnimator { get; set; }
    [Authored] public ProgressBarArrowAnimator? ArrowAnimator { get; set; }

    /// <summary>Where the fill is or is going, from 0 to 1. Setting it moves nothing.</summary>
    public float Progress { get; set; }

    public bool Visible
    {
        get => _visible ??= Object.ActiveSelf;
        // Only records the state. The fade itself is up to the Show and Hide methods.
        set => _visible = value;
    }

    /// <summary>
    /// TimerProgressBar overrides this with its tick length, so the authored duration has no effect
    /// on static glides there.
    /// </summary>
    public virtual float FillAnimationDuration => fillAnimationDuration;

    private GroupFade Fade => _fade ??= new GroupFade(canvasGroup, Object);

    public void Construct(ILogger logger, PoolManager poolManager)
    {
        _logger = logger;
        // A repeated call keeps the existing holders, so a trail that is already out can still be
        // returned through them.
        _increaseTrail ??= new Borrowed<ParticleSystem>(poolManager);
        _decreaseTrail ??= new Borrowed<ParticleSystem>(poolManager);
    }

    /// <summary>A later value that comes on the way takes over, and this callback is dropped.</summary>
    public void SetProgress(float progress, Action? onAnimationComplete = null)
    {
        // Measured from the target of a running glide, not from the fill on screen, because
        // Progress already holds that target.
        var change = progress - Progress;
        if (MathF.Abs(change) < SmallestGlide)
        {
            // This also ends a running glide and drops its callback. The new callback follows at
            // once, after OnCompleted if the bar is full.
            SetProgressInstant(progress);
            onAnimationComplete.TryInvoke();
            return;
        }
        Progress = progress;
        _onAnimationComplete = onAnimationComplete;
        // The pivot goes to the present edge first, so that the trail starts there.
        PlaceTrailPivot();
        if (showTrailFX) PlayTrail(change > 0);
        // A running tween gets a new end instead of a rival that would write the same fill. The
        // duration below is not worked out again.
        if (_fillTween.Running())
        {
            _fillTween.ChangeEnd(Math.Clamp(progress, 0, 1));
            return;
        }
        // With 5 seconds for a full bar, a dynamic change from 0.25 to 0.75 takes 0.5 * 5 = 2.5
        // seconds.
        var seconds = fillDurationType == FillDurationType.Dynamic ? MathF.Abs(change) * fullProgressDurationInSeconds : FillAnimationDuration;
        _fillTween = FillImage.DOFillAmount(progress, seconds).Ease(fillAnimationEase).Unscaled().OnUpdate(PlaceTrailPivot).OnComplete(Arrive);
    }

    public void SetProgressInstant(float progress)
    {
        Progress = progress;
        _fillTween?.Kill();
        // Cleared before CheckCompletion, because a handler of OnCompleted may start a new glide
        // with a callback of its own.
        _onAnimationComplete = null;
        FillImage.FillAmount = progress;
        PlaceTrailPivot();
        CheckCompletion();
    }

    /// <summary>Holds until the bar is switched on again.</summary>
    public void SetColorPreset(ProgressBarColorPreset preset)
    {
        // Without a record, or with presets switched off, the image keeps the colour it has.
        if (!useColorPresets || progressBarRecord is null) return;
        FillImage.Color = useSecondaryColors ? progressBarRecord.GetSecondaryColor(preset) : progressBarRecord.GetColor(preset);
    }

    public void ChangeFillDurationType(FillDurationType type) => fillDurationType = type;

    /// <summary>In seconds: for each change when static, from empty to full when dynamic.</summary>
    public void SetProgressAnimationSpeed(float speed)
    {
        // Writes only the duration that the current type uses, so change the type before the
        // speed.
        if (fillDurationType == FillDurationType.Static) fillAnimationDuration = speed;
        else if (fillDurationType == FillDurationType.Dynamic) fullProgressDurationInSeconds = speed;
        else _logger.Error("FillDurationType is not set or is not implemented. Animation speed didn't change", Object);
    }

    public virtual void Show()
    {
        if (Visible) return;
        Visible = true;
        canvasGroup.Alpha = 0;
        Fade.Show(visibilityAnimationDuration, Ease.OutQuad);
    }

    public virtual void ShowInstant()
    {
        if (!Visible) Fade.Set(Visible = true);
    }

    public virtual void Hide()
    {
        // Under an inactive parent the bar switches at once. HideInstant clears Visible, so the
        // next line then returns without a fade.
        if (!Object.ActiveInHierarchy) HideInstant();
        if (!Visible) return;
        Visible = false;
        canvasGroup.Alpha = 1;
        Fade.Hide(visibilityAnimationDuration, Ease.OutQuad);
    }

    public virtual void HideInstant()
    {
        if (Visible) Fade.Set(Visible = false);
    }

    protected void RestoreColorPreset() => SetColorPreset(colorPreset);

    protected override void Enabling()
    {
        TrailPivot?.Object.SetActive(showTrailFX);
        RestoreColorPreset();
    }

    protected override void Disabling()
    {
        // A glide that is cut off here lands on its target. That can still raise OnCompleted, but
        // the glide's own callback is dropped.
        if (_fillTween.Running()) SetProgressInstant(Progress);
        Fade.Settle(Visible);
    }

    private void Arrive()
    {
        // The callbacks may send the bar on its next way.
        var onArrived = _onAnimationComplete;
        (_fillTween, _onAnimationComplete) = (null, null);
        CheckCompletion();
        onArrived.TryInvoke();
        // A glide started by one of the callbacks still needs its trail, so nothing is returned
        // yet.
        if (_fillTween.Running()) return;
        _increaseTrail?.Return();
        _decreaseTrail?.Return();
    }

    private void CheckCompletion()
    {
        // Each arrival or instant change at 1 or above gets past this line. With
        // clearEventsOnComplete, subscribers must register again for the next run.
        if (Progress < 1) return;
        OnCompleted.TryInvoke();
        if (clearEventsOnComplete) OnCompleted = null;
    }

    private void PlayTrail(bool rising)
    {
        // Any type but Primary takes the secondary effects. Without a record the template is null
        // and no trail plays.
        var template = (trailFXType, rising) switch
        {
            (TrailFXType.Primary, true) => progressBarRecord?.TrailPrimaryIncreaseFX,
            (TrailFXType.Primary, false) => progressBarRecord?.TrailPrimaryDecreaseFX,
            (_, true) => progressBarRecord?.TrailSecondaryIncreaseFX,
            (_, false) => progressBarRecord?.TrailSecondaryDecreaseFX,
        };
        if (template is not null && TrailPivot is not null) (rising ? _increaseTrail : _decreaseTrail)!.Take(template, TrailPivot, Vector2.Zero).Play();
    }

    private void PlaceTrailPivot()
    {
        if (TrailPivot is null)
        {
            _logger.Error($"UNABLE TO SET TRAIL PIVOT FI: {FillImage} | TP: {TrailPivot} one was null.", Object);
            return;
        }
        var amount = FillImage.FillAmount;
        // The switch binds tighter than the multiplication, so it yields the fraction by which the
        // size is scaled. For a fill of 200 by 20 at 0.25, Left gives (150, 10) and the default
        // case gives (50, 10).
        TrailPivot.AnchoredPosition = FillImage.RectTransform.Size * FillImage.FillDirection switch
        {
            FillMethod.Left => new Vector2(1 - amount, 0.5f),
            FillMethod.Up => new Vector2(0.5f, amount),
            FillMethod.Down => new Vector2(0.5f, 1 - amount),
            _ => new Vector2(amount, 0.5f),
        };
    }
}
