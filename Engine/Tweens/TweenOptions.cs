using System;

namespace Engine;

/// <summary>The options of a tween, which are chained to its creation: <c>lid.ScaleTo(1, 0.2f).Ease(Ease.OutBack).Unscaled()</c>.</summary>
public static class TweenOptions
{
    public static T Ease<T>(this T tween, Ease ease) where T : Tween
    {
        tween.Ease = ease;
        tween.Curve = null;
        return tween;
    }

    /// <summary>Uses a curve, from its beginning to its last key, as the speed curve. Null changes nothing.</summary>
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

    /// <summary>Ignores the time scale, so that the tween also runs in a pause.</summary>
    public static T Unscaled<T>(this T tween, bool unscaled = true) where T : Tween
    {
        tween.IsUnscaled = unscaled;
        return tween;
    }

    /// <summary>Sets the owner, with which the tween ends and by which <see cref="Tweens.Kill"/> finds it.</summary>
    public static T For<T>(this T tween, object target) where T : Tween
    {
        tween.Target = target;
        return tween;
    }

    /// <summary>The tween waits for <see cref="Tween.Play"/>.</summary>
    public static T Paused<T>(this T tween) where T : Tween
    {
        tween.Pause();
        return tween;
    }

    /// <summary>Called once, after the delay.</summary>
    public static T OnStart<T>(this T tween, Action callback) where T : Tween
    {
        tween.Started += callback;
        return tween;
    }

    /// <summary>Called after the delay, and whenever the tween continues after a pause.</summary>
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

    /// <summary>Called when the tween ends for any reason. If it completes, <see cref="OnComplete"/> comes first.</summary>
    public static T OnKill<T>(this T tween, Action callback) where T : Tween
    {
        tween.Killed += callback;
        return tween;
    }
}
