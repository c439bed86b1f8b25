using System;

namespace Engine;

/// <summary>The speed curve of a tween. You can also pass a <see cref="Curve"/>.</summary>
public enum Ease
{
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,

    /// <summary>Starts with a small movement backwards.</summary>
    InBack,

    /// <summary>Overshoots a little and comes back.</summary>
    OutBack,
    InOutBack,
    InCirc,
    OutCirc,
    InOutCirc,
    OutBounce,

    /// <summary>Linear within each loop, for blinking.</summary>
    Flash,
}

public static class Eases
{
    private const float Overshoot = 1.70158f;

    /// <summary>Returns the progress at a fraction of the time. It can lie outside 0 to 1.</summary>
    public static float Apply(Ease ease, float t) => ease switch
    {
        Ease.Linear or Ease.Flash => t,
        Ease.InSine => Sine(t),
        Ease.OutSine => Out(Sine, t),
        Ease.InOutSine => InOut(Sine, t),
        Ease.InQuad => Quad(t),
        Ease.OutQuad => Out(Quad, t),
        Ease.InOutQuad => InOut(Quad, t),
        Ease.InCubic => Cubic(t),
        Ease.OutCubic => Out(Cubic, t),
        Ease.InOutCubic => InOut(Cubic, t),
        Ease.InQuart => Quart(t),
        Ease.OutQuart => Out(Quart, t),
        Ease.InOutQuart => InOut(Quart, t),
        Ease.InBack => Back(t),
        Ease.OutBack => Out(Back, t),
        Ease.InOutBack => InOut(Back, t),
        Ease.InCirc => Circ(t),
        Ease.OutCirc => Out(Circ, t),
        Ease.InOutCirc => InOut(Circ, t),
        Ease.OutBounce => Bounce(t),
        _ => throw new ArgumentOutOfRangeException(nameof(ease), ease, "unknown ease"),
    };

    private static float Out(Func<float, float> shape, float t) => 1 - shape(1 - t);

    private static float InOut(Func<float, float> shape, float t) => t < 0.5f ? shape(2 * t) / 2 : 1 - shape(2 - 2 * t) / 2;

    private static float Sine(float t) => 1 - MathF.Cos(t * MathF.PI / 2);

    private static float Quad(float t) => t * t;

    private static float Cubic(float t) => t * t * t;

    private static float Quart(float t) => t * t * t * t;

    private static float Back(float t) => t * t * ((Overshoot + 1) * t - Overshoot);

    private static float Circ(float t) => 1 - MathF.Sqrt(MathF.Max(0, 1 - t * t));

    /// <summary>Four falls, each bounce a quarter as high as the one before.</summary>
    private static float Bounce(float t)
    {
        const float steepness = 7.5625f;
        var (middle, floor) = t switch
        {
            < 1 / 2.75f => (0f, 0f),
            < 2 / 2.75f => (1.5f / 2.75f, 0.75f),
            < 2.5f / 2.75f => (2.25f / 2.75f, 0.9375f),
            _ => (2.625f / 2.75f, 0.984375f),
        };
        return steepness * (t - middle) * (t - middle) + floor;
    }
}
