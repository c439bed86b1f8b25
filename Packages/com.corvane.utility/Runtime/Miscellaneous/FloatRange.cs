/*
 * Holds two floats as a range that can be tested, drawn from, parsed and compared. Both Equals
 * methods go through ==, and GetHashCode has to agree with it. Min and Max are public and
 * writable, so Delta, Mean and Random work from their present values at each read.
 */
using System;
using System.Globalization;
using Engine;

namespace Corvane.Utility;

/// <summary>From <see cref="Min"/> to <see cref="Max"/>, both included. The ends are kept as given, also the wrong way round.</summary>
public struct FloatRange(float min, float max) : IEquatable<FloatRange>
{
    public static readonly FloatRange Zero = new(0, 0);
    public static readonly FloatRange Default = new(0, 1);

    public float Min = min;
    public float Max = max;

    public FloatRange(float value) : this(value, value) { }

    public readonly float Delta => Max - Min;

    public readonly float Mean => (Min + Max) * 0.5f;

    /// <summary>A new draw at each read.</summary>
    public readonly float Random => Rng.Range(Min, Max);

    /// <summary>
    /// With the ends the wrong way round, as 5 to 2, no value passes.
    /// </summary>
    public readonly bool Contains(float value) => Min <= value && value <= Max;

    /// <summary>Reads "2 5", or one number for both ends.</summary>
    public static bool TryParse(string text, out FloatRange range)
    {
        range = default;
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length is not (1 or 2)) return false;
        if (!float.TryParse(parts[0], NumberStyles.Float, CultureInfo.InvariantCulture, out range.Min)) return false;
        // For a single number parts[^1] is parts[0], so "3" gives 3 to 3. On failure the range may
        // be half filled: "2 x" returns false with Min at 2.
        return float.TryParse(parts[^1], NumberStyles.Float, CultureInfo.InvariantCulture, out range.Max);
    }

    public static bool operator ==(FloatRange a, FloatRange b) => a.Min == b.Min && a.Max == b.Max;

    public static bool operator !=(FloatRange a, FloatRange b) => !(a == b);

    public readonly bool Equals(FloatRange other) => this == other;

    public override readonly bool Equals(object? obj) => obj is FloatRange other && this == other;

    public override readonly int GetHashCode()
    {
        return unchecked((Bits(Min) + 3) * (Bits(Max) + 5));

        // 0 and -0 are equal under == but differ in their bits, so both must hash as 0.
        static int Bits(float value) => value == 0 ? 0 : BitConverter.SingleToInt32Bits(value);
    }

    public override readonly string ToString() => $"({Min}, {Max})";
}
