using System;
using System.Collections.Generic;
using System.Globalization;

namespace Engine;

/// <summary>One key of a curve: its slopes are the derivatives on either side.</summary>
public readonly record struct CurveKey(float Time, float Value, float InSlope = 0, float OutSlope = 0);

/// <summary>A curve through keys: cubic between them, constant outside.</summary>
public sealed class Curve
{
    private readonly CurveKey[] _keys;

    public Curve(params CurveKey[] keys)
    {
        _keys = (CurveKey[])keys.Clone();
        Array.Sort(_keys, (a, b) => a.Time.CompareTo(b.Time));
    }

    public IReadOnlyList<CurveKey> Keys => _keys;

    public float Duration => _keys.Length == 0 ? 0 : _keys[^1].Time;

    public static Curve Linear(float fromTime, float fromValue, float toTime, float toValue)
    {
        var slope = (toValue - fromValue) / (toTime - fromTime);
        return new Curve(new CurveKey(fromTime, fromValue, slope, slope), new CurveKey(toTime, toValue, slope, slope));
    }

    /// <summary>
    /// Reads keys of time and value with commas between them, "0 0, 0.2 1.1, 0.3 1". A third number is the slope, a
    /// fourth the slope on the right side; without them the curve runs smoothly through its keys.
    /// </summary>
    public static bool TryParse(string text, out Curve curve)
    {
        curve = new Curve();
        var rows = text.Split(',');
        var keys = new CurveKey[rows.Length];
        var smooth = new bool[rows.Length];
        for (var i = 0; i < rows.Length; i++)
        {
            var parts = rows[i].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (parts.Length is < 2 or > 4) return false;
            var numbers = new float[4];
            for (var n = 0; n < parts.Length; n++)
                if (!float.TryParse(parts[n], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[n])) return false;
            if (i > 0 && numbers[0] <= keys[i - 1].Time) return false;
            keys[i] = new CurveKey(numbers[0], numbers[1], numbers[2], parts.Length == 4 ? numbers[3] : numbers[2]);
            smooth[i] = parts.Length == 2;
        }
        for (var i = 0; i < keys.Length; i++)
        {
            if (!smooth[i]) continue;
            var slope = SmoothSlope(keys, i);
            keys[i] = keys[i] with { InSlope = slope, OutSlope = slope };
        }
        curve = new Curve(keys);
        return true;
    }

    /// <summary>Flat at a peak, so that the curve never leaves the range of its keys; straight at the ends.</summary>
    private static float SmoothSlope(CurveKey[] keys, int i)
    {
        var before = i > 0 ? Slope(keys[i - 1], keys[i]) : float.NaN;
        var after = i < keys.Length - 1 ? Slope(keys[i], keys[i + 1]) : float.NaN;
        if (float.IsNaN(before)) return float.IsNaN(after) ? 0 : after;
        if (float.IsNaN(after)) return before;
        return before * after <= 0 ? 0 : 2 * before * after / (before + after);

        static float Slope(CurveKey a, CurveKey b) => (b.Value - a.Value) / (b.Time - a.Time);
    }

    public float Evaluate(float time)
    {
        if (_keys.Length == 0) return 0;
        if (!(time > _keys[0].Time)) return _keys[0].Value;
        if (time >= _keys[^1].Time) return _keys[^1].Value;
        var right = 1;
        while (_keys[right].Time < time) right++;
        var a = _keys[right - 1];
        var b = _keys[right];
        var span = b.Time - a.Time;
        // An endless slope marks a step: the value holds until the next key.
        if (float.IsInfinity(a.OutSlope) || float.IsInfinity(b.InSlope)) return a.Value;
        var t = (time - a.Time) / span;
        var t2 = t * t;
        var t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * a.Value + (t3 - 2 * t2 + t) * span * a.OutSlope
            + (3 * t2 - 2 * t3) * b.Value + (t3 - t2) * span * b.InSlope;
    }
}
