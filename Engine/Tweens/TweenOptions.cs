using System;

namespace Engine;

/// <summary>What can be said of every tween while it is made: <c>lid.ScaleTo(1, 0.2f).Ease(Ease.OutBack).Unscaled()</c>.</summary>
public static class TweenOptions
{
    public static T Ease<T>(this T tween, Ease ease) where T : Tween
    {
        tween.Ease = ease;
        tween.Curve = null;
        return tween;
    }

    /// <summary>The way follows the curve from its beginning to its last key; without a curve nothing changes.</summary>
    public static T Ease<T>(this T tween, Curve? curve) where T : Tween
    {
        tween.Curve = curve ?? tween.Curve;
        return tween;
    }

    public static T Delay<T>(this T tween, float seconds) where T : Tween
    {
        tween.Delay = seconds;
        return tween;
    }

    public static T Loop<T>(this T tween, int times = Tween.Endless, LoopKind kind = LoopKind.Restart) where T : Tween
    {
        tween.Loops = times > 0 ? times : throw new ArgumentOutOfRangeException(nameof(times), times, "a tween runs once or more often");
        tween.LoopKind = kind;
        return tween;
    }

    /// <summary>Runs on, whatever the game's time does.</summary>
    public static T Unscaled<T>(this T tween, bool unscaled = true) where T : Tween
    {
        tween.IsUnscaled = unscaled;
        return tween;
    }

    /// <summary>Whose tween it is, where that isn't plain from its making.</summary>
    public static T For<T>(this T tween, object target) where T : Tween
    {
        tween.Target = target;
        return tween;
    }

    /// <summary>Made, but waiting for <see cref="Tween.Play"/>.</summary>
    public static T Paused<T>(this T tween) where T : Tween
    {
        tween.Pause();
        return tween;
    }

    /// <summary>Once, after the delay.</summary>
    public static T OnStart<T>(this T tween, Action callback) where T : Tween
    {
        tween.Started += callback;
        return tween;
    }

    /// <summary>After the delay, and again each time it goes on after a pause.</summary>
    public static T OnPlay<T>(this T tween, Action callback) where T : Tween
    {
        tween.Played += callback;
        return tween;
    }

    public static T OnUpdate<T>(this T tween, Action callback) where T : Tween
    {
        tween.Updated += callback;
        return tween;
    }

    public static T OnComplete<T>(this T tween, Action callback) where T : Tween
    {
        tween.Completed += callback;
        return tween;
    }

    /// <summary>When it is over for whatever reason; after <see cref="OnComplete"/> if it came to its end.</summary>
    public static T OnKill<T>(this T tween, Action callback) where T : Tween
    {
        tween.Killed += callback;
        return tween;
    }
}
