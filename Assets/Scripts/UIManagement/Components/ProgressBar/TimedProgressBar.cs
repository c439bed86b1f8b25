using System;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Components.ProgressBar;

/// <summary>A small bar in the world that fills while the player performs a timed interaction.</summary>
public sealed class TimedProgressBar : Component
{
    private Tween? _tween;

    [Authored(Required = true)] private SlicedFilledImage fillImage = null!;
    [Authored] private float scaleBackDuration = 0.2f;

    public event Action<TimedProgressBar>? OnCompleted;
    public event Action<TimedProgressBar>? OnCanceled;

    public void StartProgress(float duration)
    {
        _tween?.Kill();
        _tween = fillImage.FillTo(1, duration).From(0).Ease(Ease.Linear).OnComplete(() => End(OnCompleted));
    }

    public void CancelProgress()
    {
        _tween?.Kill();
        _tween = fillImage.FillTo(0, scaleBackDuration).Ease(Ease.Linear).OnComplete(CancelProgressInstant);
    }

    public void CancelProgressInstant()
    {
        _tween?.Kill();
        fillImage.FillAmount = 0;
        End(OnCanceled);
    }

    protected override void Disabling() => CancelProgressInstant();

    /// <summary>Each use ends with one of the two events. The handlers are dropped, because the pool hands the bar to somebody else next.</summary>
    private void End(Action<TimedProgressBar>? handlers)
    {
        (OnCompleted, OnCanceled) = (null, null);
        handlers.TryInvoke(this);
    }
}
