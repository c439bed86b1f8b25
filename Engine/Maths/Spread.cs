using System;
using System.Globalization;

namespace Engine;

/// <summary>A number that chance picks between two ends, written as "0.5 0.8", or as "0.5" for a certain one.</summary>
public readonly record struct Spread(float Min, float Max)
{
    public static implicit operator Spread(float value) => new(value, value);

    /// <summary>The number at a place from 0 for the lower end to 1 for the upper one.</summary>
    public float At(float place) => Min + (Max - Min) * place;

    public static bool TryParse(string text, out Spread spread)
    {
        spread = default;
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length is not (1 or 2)) return false;
        if (!TryRead(words[0], out var min) || !TryRead(words[^1], out var max) || max < min) return false;
        spread = new Spread(min, max);
        return true;

        static bool TryRead(string word, out float value) => float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out value);
    }
}
