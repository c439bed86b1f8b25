using System;
using System.Diagnostics.CodeAnalysis;
using Engine;

namespace Tarnwick.Utility.Extensions;

public static class TweenExt
{
    /// <summary>No longer so within its own last callback.</summary>
    public static bool Running([NotNullWhen(true)] this Tween? tween) => tween is { IsPlaying: true, IsComplete: false };

    public static bool Paused([NotNullWhen(true)] this Tween? tween) => tween is { IsActive: true, IsPlaying: false, IsComplete: false };

    /// <summary>Plays a curve over its own length and hands over its value. Without one of the two there is no tween.</summary>
    public static Tween? DOCurve(this Curve? curve, Action<float>? onUpdate, bool initialUpdate = false)
    {
        if (curve is null || onUpdate is null) return null;
        if (initialUpdate) onUpdate(curve.Evaluate(0));
        return Tweens.Run(0, curve.Duration, curve.Duration, time => onUpdate(curve.Evaluate(time))).Ease(Ease.Linear);
    }
}
