using System;
using System.Collections;
using Corvane.ProcessManagement;
using Engine;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.Utility.Extensions;
using ProcessManager = Tarnwick.Core.ProcessManager;

namespace Tarnwick.UIManagement.Components;

/// <summary>Pops up over whatever is hurt, and goes again after a while. What was just lost stays to be seen for a moment.</summary>
public sealed class HealthBar : CanvasComponent
{
    private readonly ProcessHandle _hideAfterDelayProcess = new("UIHealthBar/Hide After Delay");
    private ProcessManager? _process;
    private Tween? _fillTween;
    private Tween? _trailTween;
    private Tween? _visibilitySequence;
    private float _progress;
    private bool? _visible;

    [Authored(Required = true)] private ProgressBarRecord progressBarRecord = null!;
    [Authored] private ProgressBarColorPreset colorPreset;
    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;
    [Authored(Required = true)] private SlicedFilledImage fillImage = null!;
    [Authored(Required = true)] private SlicedFilledImage trailImage = null!;

    /// <summary>In seconds of the game; with 0 the bar stays.</summary>
    [Authored] private float visibilityDuration;

    [Authored] private Ease showEase = Ease.OutBack;
    [Authored] private Ease hideEase = Ease.OutCubic;
    [Authored] private float showDuration = 0.2f;
    [Authored] private float hideDuration = 0.15f;
    [Authored] private float trailDelay = 0.55f;
    [Authored] private float fillDuration = 0.1f;

    public event Action? OnShow;
    public event Action? OnShown;
    public event Action? OnHide;
    public event Action? OnHidden;

    public bool Visible => _visible ??= Object.ActiveSelf;

    public void Construct(ProcessManager processManager) => _process = processManager;

    /// <param name="duration">0 stands for the bar's own time. A bar that shows already only stays longer.</param>
    public void Show(float duration = 0)
    {
        if (duration == 0) duration = visibilityDuration;
        _process!.Kill(_hideAfterDelayProcess);
        if (duration > 0) _process.Run(_hideAfterDelayProcess, HideAfter(duration));
        if (Visible) return;
        _visible = true;
        _visibilitySequence?.Kill();
        OnShow.TryInvoke();
        Object.SetActive(true);
        _visibilitySequence = Tweens.Run(0, 1, showDuration, Pose).Ease(showEase).For(this).Unscaled().OnComplete(() => OnShown.TryInvoke());
        Pose(0);
    }

    public void Hide()
    {
        if (!Visible) return;
        _visible = false;
        _visibilitySequence?.Kill();
        _process!.Kill(_hideAfterDelayProcess);
        OnHide.TryInvoke();
        if (!Object.ActiveInHierarchy) Vanish();
        else _visibilitySequence = Tweens.Run(1, 0, hideDuration, Pose).Ease(hideEase).For(this).Unscaled().OnComplete(Vanish);
    }

    /// <summary>From 0 to 1.</summary>
    public void Set(float progress)
    {
        _progress = progress;
        _fillTween?.Kill();
        // The trail starts where the fill is: that may have risen since the last loss.
        if (progress < fillImage.FillAmount)
        {
            trailImage.FillAmount = MathF.Max(trailImage.FillAmount, fillImage.FillAmount);
            trailImage.Enabled = true;
            _trailTween?.Kill();
            _trailTween = Fill(trailImage).Delay(trailDelay).OnComplete(() => trailImage.Enabled = false);
        }
        _fillTween = Fill(fillImage);
    }

    public void SetInstant(float progress)
    {
        _fillTween?.Kill();
        _trailTween?.Kill();
        fillImage.FillAmount = trailImage.FillAmount = _progress = progress;
    }

    public void SetColorPreset(ProgressBarColorPreset preset) => fillImage.Color = progressBarRecord.GetColor(colorPreset = preset);

    protected override void Enabling() => SetColorPreset(colorPreset);

    protected override void Disabling()
    {
        SetInstant(_progress);
        if (_visibilitySequence is not { IsActive: true, IsComplete: false }) return;
        _visibilitySequence.Kill();
        Pose(Visible ? 1 : 0);
    }

    protected override void Destroying() => _process?.Kill(_hideAfterDelayProcess);

    private IEnumerator HideAfter(float seconds)
    {
        yield return new WaitSeconds(seconds);
        if (this.IsAlive()) Hide();
    }

    private Tween Fill(SlicedFilledImage image) => image.FillTo(_progress, fillDuration).Ease(Ease.OutCubic).Unscaled();

    private void Pose(float shown)
    {
        canvasGroup.Alpha = MathF.Min(shown, 1);
        Transform.LocalScale = new(shown);
    }

    private void Vanish()
    {
        Object.SetActive(false);
        Pose(0);
        OnHidden.TryInvoke();
    }
}
