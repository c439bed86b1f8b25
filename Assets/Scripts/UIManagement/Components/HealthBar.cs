using System;
using Engine;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.UIManagement.Components;

/// <summary>Pops up over whatever is hurt and hides after a while. A trail keeps the lost part visible for a moment.</summary>
public sealed class HealthBar : PopInOut
{
    private Tween? _hideDelay;
    private Tween? _fillTween;
    private Tween? _trailTween;
    private float _progress;

    [Authored(Required = true)] private ProgressBarRecord progressBarRecord = null!;
    [Authored] private ProgressBarColorPreset colorPreset;
    [Authored(Required = true)] private SlicedFilledImage fillImage = null!;
    [Authored(Required = true)] private SlicedFilledImage trailImage = null!;

    /// <summary>The seconds of game time until the bar hides itself. With 0 it stays.</summary>
    [Authored] private float visibilityDuration;

    [Authored] private float trailDelay = 0.55f;
    [Authored] private float fillDuration = 0.1f;

    public HealthBar() => OnHide += () => _hideDelay?.Kill();

    /// <param name="duration">0 means the authored duration. A bar that is already visible only stays longer.</param>
    public void Show(float duration = 0) => ShowFor(duration, animate: true);

    /// <inheritdoc cref="Show(float)"/>
    public void ShowInstant(float duration = 0) => ShowFor(duration, animate: false);

    /// <param name="progress">The health that is left, from 0 to 1.</param>
    public void Set(float progress)
    {
        _progress = progress;
        _fillTween?.Kill();
        // The trail starts at the fill, which may have risen since the last loss.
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
        base.Disabling();
    }

    private void ShowFor(float duration, bool animate)
    {
        if (duration == 0) duration = visibilityDuration;
        _hideDelay?.Kill();
        if (duration > 0) _hideDelay = Tweens.Later(duration, () => SetVisible(false, animate)).For(this).Unscaled(false);
        SetVisible(true, animate);
    }

    private Tween Fill(SlicedFilledImage image) => image.FillTo(_progress, fillDuration).Ease(Ease.OutCubic).Unscaled();
}
