using System;
using System.Globalization;
using Engine;

namespace Corvane.Utility;

/// <summary>From <see cref="Min"/> to <see cref="Max"/>, both included. The ends are kept as given, also the wrong way round.</summary>
public struct IntRange(int min, int max) : IEquatable<IntRange>
{
    public static readonly IntRange Zero = new(0, 0);
    public static readonly IntRange Default = new(0, 1);

    public int Min = min;
    public int Max = max;

    public IntRange(int value) : this(value, value) { }

    public readonly int Delta => Max - Min;

    /// <summary>A whole number, cut towards zero.</summary>
    public readonly float Mean => (Min + Max) / 2;

    /// <summary>A new draw at each read.</summary>
    public readonly int Random => Rng.Range(Min, Max + 1);

    public readonly bool Contains(int value) => Min <= value && value <= Max;

    /// <summary>Reads "2 5", or one number for both ends.</summary>
    public static bool TryParse(string text, out IntRange range)
    {
        range = default;
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length is not (1 or 2)) return false;
        if (!int.TryParse(parts[0], CultureInfo.InvariantCulture, out range.Min)) return false;
        return int.TryParse(parts[^1], CultureInfo.InvariantCulture, out range.Max);
    }

    public static bool operator ==(IntRange a, IntRange b) => a.Min == b.Min && a.Max == b.Max;

    public static bool operator !=(IntRange a, IntRange b) => !(a == b);

    public readonly bool Equals(IntRange other) => this == other;

    public override readonly bool Equals(object? obj) => obj is IntRange other && this == other;

    public override readonly int GetHashCode() => unchecked((Min + 2) * (Max + 9));

    public override readonly string ToString() => $"({Min}, {Max})";
}
