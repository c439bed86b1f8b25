using System;
using System.Collections;
using System.Numerics;
using Engine;

namespace Corvane.Utility;

public static class FloatExt
{
    /// <summary>Drops the fraction, then as <see cref="LongExt.ToSuffixed"/>.</summary>
    public static string ToSuffixed(
        this float number, int maxNumber = 9999, int decimalPlaces = 0,
        LongExt.RoundingType rounding = LongExt.RoundingType.Floor) =>
        ((long)number).ToSuffixed(maxNumber, decimalPlaces, rounding);

    /// <inheritdoc cref="TimeSpanExt.ToTimer"/>
    public static string ToTimer(this float seconds, double offset = 1.0) => TimeSpanExt.FromSeconds(seconds).ToTimer(offset);

    /// <summary>Carries a value from one range over to another, never past its ends.</summary>
    public static float Remap(this float value, float sourceMin, float sourceMax, float targetMin, float targetMax)
    {
        var t = sourceMin == sourceMax ? 0 : Math.Clamp((value - sourceMin) / (sourceMax - sourceMin), 0, 1);
        return targetMin + (targetMax - targetMin) * t;
    }

    /// <summary>True with this probability, from 0 to 1.</summary>
    public static bool ToRandomChance(this float probability) => Rng.Value < Math.Clamp(probability, 0, 1);

    public static Vector2 ToVector2(this float value) => new(value);

    public static Vector3 ToVector3(this float value) => new(value);

    /// <summary>Waits in game time, which stands still in a pause.</summary>
    public static IEnumerator ToWaitForSeconds(this float seconds)
    {
        yield return new WaitSeconds(seconds);
    }

    public static IEnumerator ToWaitForSecondsRealtime(this float seconds)
    {
        yield return new WaitRealSeconds(seconds);
    }
}
