/*
 * Blends linearly between timed colour keys. Evaluate scans the list from the front, so times must
 * not fall: TryParse checks this, while the constructor leaves it to its caller.
 */
using System;
using System.Collections.Generic;
using System.Globalization;

namespace Engine;

/// <summary>Colours over a time from 0 to 1, written as "0 #FFFFFF, 0.7 #FFD060, 1 #FF400000".</summary>
public sealed class Gradient
{
    private readonly List<(float Time, Color Color)> _keys = [];

    private Gradient() { }

    public Gradient(params ReadOnlySpan<(float Time, Color Color)> keys) => _keys.AddRange(keys);

    public IReadOnlyList<(float Time, Color Color)> Keys => _keys;

    public Color Evaluate(float time)
    {
        if (_keys.Count == 0) return Color.White;
        // Finds the first key later than the time. The key before it is not later, so the divisor
        // below stays above zero even where two keys share a time. Between keys at 0.5 and 1, time
        // 0.75 blends halfway.
        var next = 0;
        while (next < _keys.Count && _keys[next].Time <= time) next++;
        if (next == 0) return _keys[0].Color;
        if (next == _keys.Count) return _keys[^1].Color;
        var (from, to) = (_keys[next - 1], _keys[next]);
        return Color.Lerp(from.Color, to.Color, (time - from.Time) / (to.Time - from.Time));
    }

    public static bool TryParse(string text, out Gradient gradient)
    {
        // On failure the caller still gets this object, with the keys read so far.
        gradient = new Gradient();
        foreach (var part in text.Split(','))
        {
            var words = part.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length != 2 || !Color.TryParse(words[1], out var color)) return false;
            if (!float.TryParse(words[0], NumberStyles.Float, CultureInfo.InvariantCulture, out var time)) return false;
            if (gradient._keys.Count > 0 && gradient._keys[^1].Time > time) return false;
            gradient._keys.Add((time, color));
        }
        return true;
    }
}
