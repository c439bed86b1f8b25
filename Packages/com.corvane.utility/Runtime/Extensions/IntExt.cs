using System;
using System.Collections;
using System.Numerics;

namespace Corvane.Utility;

public static class IntExt
{
    // Pi times (1 + the square root of 5): each point turns by the golden angle against the one before.
    private const float GOLDEN_ANGLE = 10.166408f;

    /// <inheritdoc cref="LongExt.ToSuffixed"/>
    public static string ToSuffixed(
        this int number, int maxNumber = 9999, int decimalPlaces = 0,
        LongExt.RoundingType rounding = LongExt.RoundingType.Floor) =>
        ((long)number).ToSuffixed(maxNumber, decimalPlaces, rounding);

    /// <inheritdoc cref="TimeSpanExt.ToTimer"/>
    public static string ToTimer(this int seconds, double offset = 1.0) => new TimeSpan(0, 0, seconds).ToTimer(offset);

    public static Vector2 ToVector2(this int value) => new(value);

    public static Vector3 ToVector3(this int value) => new(value);

    /// <summary>Unit vectors spread evenly over the sphere.</summary>
    public static Vector3[] ToFibonacciSphere(this int size)
    {
        var points = new Vector3[size];
        for (var i = 0; i < size; i++)
        {
            var at = i + 0.5f;
            var (sinPhi, cosPhi) = MathF.SinCos(MathF.Acos(1 - 2 * at / size));
            var (sinTheta, cosTheta) = MathF.SinCos(at * GOLDEN_ANGLE);
            points[i] = new Vector3(cosTheta * sinPhi, sinTheta * sinPhi, cosPhi);
        }
        return points;
    }

    public static IEnumerator ToWaitForFrames(this int frames)
    {
        for (var i = 0; i < frames; i++) yield return null;
    }
}
