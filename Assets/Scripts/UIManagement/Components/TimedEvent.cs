using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Components;

/// <summary>Raises authored events around a wait of game time.</summary>
public sealed class TimedEvent : Component
{
    private Tween? _wait;

    [Authored] private float duration;

    /// <summary>A start during the wait cancels it and begins again. Otherwise that start is ignored.</summary>
    [Authored] private bool allowResetTimer;

    [Authored] public AuthoredEvent OnStarted { get; set; } = new();
    [Authored] public AuthoredEvent OnCanceled { get; set; } = new();
    [Authored] public AuthoredEvent OnCompleted { get; set; } = new();

    [Callable]
    public void StartTimer()
    {
        if (_wait.Running() && !allowResetTimer) return;
        StopTimer();
        _wait = Tweens.Later(duration, OnCompleted.Invoke).For(this).Unscaled(false);
        OnStarted.Invoke();
    }

    [Callable]
    public void StopTimer()
    {
        if (!_wait.Running()) return;
        _wait.Kill();
        OnCanceled.Invoke();
    }

    protected override void Disabling() => StopTimer();
}
