/*
 * Builds curves from two or three keys between time 0 and 1. The static fields call the Get
 * methods once with the default height of 1; a call with another height makes a separate curve and
 * leaves the shared fields alone.
 */
using Engine;

namespace Corvane.Utility;

/// <summary>Ready-made curves over the time from 0 to 1.</summary>
public static class Curves
{
    public static readonly Curve Ease = GetEaseCurve();
    public static readonly Curve EaseIn = GetEaseInCurve();
    public static readonly Curve EaseOut = GetEaseOutCurve();
    public static readonly Curve InverseEase = GetInverseEaseCurve();
    public static readonly Curve InverseEaseIn = GetInverseEaseInCurve();
    public static readonly Curve InverseEaseOut = GetInverseEaseOutCurve();
    public static readonly Curve Wave = GetWaveCurve();

    public static Curve GetEaseCurve(float height = 1) => new(new CurveKey(0, 0), new CurveKey(1, height));

    /// <summary>
    /// Height sets the value of the last key; the two numbers after it stay 1 at any height.
    /// </summary>
    public static Curve GetEaseInCurve(float height = 1) => new(new CurveKey(0, 0), new CurveKey(1, height, 1, 1));

    public static Curve GetEaseOutCurve(float height = 1) => new(new CurveKey(0, 0, 1, 1), new CurveKey(1, height));

    public static Curve GetInverseEaseCurve(float height = 1) => new(new CurveKey(0, height), new CurveKey(1, 0));

    public static Curve GetInverseEaseInCurve(float height = 1) => new(new CurveKey(0, height), new CurveKey(1, 0, -1, -1));

    public static Curve GetInverseEaseOutCurve(float height = 1) => new(new CurveKey(0, height, -1, -1), new CurveKey(1, 0));

    public static Curve GetWaveCurve(float height = 1) => new(new CurveKey(0, 0), new CurveKey(0.5f, height), new CurveKey(1, 0));
}
