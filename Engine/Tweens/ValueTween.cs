using System;
using System.Numerics;

namespace Engine;

/// <summary>A tween of one value from its present state to an end.</summary>
public abstract class Tween<T> : Tween where T : struct
{
    /// <summary>Sets the start value and applies it immediately. Without this call, the start is read when the tween first runs.</summary>
    public abstract Tween<T> From(T start);

    /// <summary>Restarts the tween from the present value to another end.</summary>
    public abstract void ChangeEnd(T end);
}

/// <summary>Interpolates between two values. The fraction can lie outside 0 to 1.</summary>
internal delegate T Way<T>(T start, T end, float part);

internal sealed class ValueTween<TTarget, T> : Tween<T> where T : struct
{
    private readonly TTarget _owner;
    private readonly Func<TTarget, T> _get;
    private readonly Action<TTarget, T> _set;
    private readonly Way<T> _way;
    private T _start;
    private T _end;
    private bool _startKnown;

    public ValueTween(TTarget owner, Func<TTarget, T> get, Action<TTarget, T> set, T end, float seconds, Way<T> way)
    {
        (_owner, _get, _set, _end, _way) = (owner, get, set, end, way);
        Target = owner is Delegate ? null : owner;
        Duration = Math.Max(0, seconds);
        Ease = Ease.OutQuad;
    }

    public override float Duration { get; }

    public override Tween<T> From(T start)
    {
        (_start, _startKnown) = (start, true);
        _set(_owner, start);
        return this;
    }

    public override void ChangeEnd(T end)
    {
        if (!IsActive) return;
        (_end, _start, _startKnown) = (end, _get(_owner), true);
        Restart();
    }

    private protected override void Begin()
    {
        if (!_startKnown) _start = _get(_owner);
    }

    private protected override void Show(double at, int loopsBefore) => _set(_owner, _way(_start, _end, Eased(at) + loopsBefore));
}

internal static class Ways
{
    public static float Straight(float a, float b, float part) => a + (b - a) * part;

    public static Vector2 Straight(Vector2 a, Vector2 b, float part) => a + (b - a) * part;

    public static Vector3 Straight(Vector3 a, Vector3 b, float part) => a + (b - a) * part;

    public static Color Straight(Color a, Color b, float part) => Color.Lerp(a, b, part);

    public static Quaternion Shortest(Quaternion a, Quaternion b, float part) => Quaternion.Slerp(a, b, part);

    /// <summary>The height above the straight line during a number of jumps, as a fraction.</summary>
    public static float Arc(float part, int jumps)
    {
        var at = part * jumps;
        at -= MathF.Floor(at);
        return 4 * at * (1 - at);
    }

    /// <summary>The number of whole swings, so that the last one ends at rest.</summary>
    public static float Swings(int perSecond, float seconds) => MathF.Max(2, MathF.Round(perSecond * seconds));

    /// <summary>The offset of a swing that fades out. Elasticity is the strength to the opposite side.</summary>
    public static float Swing(float part, float swings, float elasticity)
    {
        var wave = MathF.Sin(part * swings * MathF.PI) * (1 - part);
        return wave < 0 ? wave * elasticity : wave;
    }
}
