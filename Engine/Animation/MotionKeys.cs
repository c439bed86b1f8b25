using System;
using System.Collections.Generic;
using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>
/// How a value runs through one pass of a clip: "0 0 0 0, 40 30 0 0, 100 0 0 0" are keys of percent and value.
/// The way between keys is smooth and never swings past them; a mark as in "40! 30 0 0" makes a sharp corner.
/// </summary>
public sealed class MotionKeys
{
    private readonly List<Key> _keys;

    private MotionKeys(List<Key> keys, int width) => (_keys, Width) = (keys, width);

    /// <summary>How many numbers a value has.</summary>
    public int Width { get; }

    public static bool TryParse(string text, out MotionKeys? keys)
    {
        keys = null;
        var list = new List<Key>();
        var width = 0;
        foreach (var part in text.Split(','))
        {
            var words = part.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length < 2) return false;
            var sharp = words[0].EndsWith('!');
            if (!TryNumber(sharp ? words[0][..^1] : words[0], out var percent)) return false;
            if (!TryValue(words.AsSpan(1), out var value, out var count)) return false;
            if (list.Count > 0 && (count != width || percent / 100 <= list[^1].Time)) return false;
            width = count;
            list.Add(new Key(percent / 100, value, sharp));
        }
        keys = new MotionKeys(list, width);
        return true;
    }

    /// <summary>The value at a time from 0 to 1. In a loop the last key leads back to the first.</summary>
    public Vector4 Evaluate(float time, bool loop)
    {
        var count = _keys.Count;
        if (count == 1) return _keys[0].Value;
        var next = 0;
        while (next < count && _keys[next].Time <= time) next++;
        if (!loop && next == 0) return _keys[0].Value;
        if (!loop && next == count) return _keys[^1].Value;
        var a = At(next - 1, loop);
        var b = At(next, loop);
        var span = b.Time - a.Time;
        if (span <= 0) return b.Value;
        var t = (time - a.Time) / span;
        var (outSlope, inSlope) = (Slope(next - 1, loop, true) * span, Slope(next, loop, false) * span);
        var (t2, t3) = (t * t, t * t * t);
        return (2 * t3 - 3 * t2 + 1) * a.Value + (t3 - 2 * t2 + t) * outSlope + (3 * t2 - 2 * t3) * b.Value + (t3 - t2) * inSlope;
    }

    /// <summary>The last key's value: for what can't be halfway.</summary>
    public Vector4 Step(float time, bool loop)
    {
        var found = loop ? _keys[^1] : _keys[0];
        foreach (var key in _keys)
            if (key.Time <= time + 1e-5f) found = key;
        return found.Value;
    }

    private Key At(int index, bool loop)
    {
        var count = _keys.Count;
        if (!loop) return _keys[Math.Clamp(index, 0, count - 1)];
        // A key at 100 percent that closes the circle is the first one again.
        var distinct = _keys[^1].Time - _keys[0].Time >= 0.9999f ? count - 1 : count;
        var turn = (int)MathF.Floor((float)index / distinct);
        var key = _keys[index - turn * distinct];
        return key with { Time = key.Time + turn };
    }

    private Vector4 Slope(int index, bool loop, bool outgoing)
    {
        var key = At(index, loop);
        var before = At(index - 1, loop);
        var after = At(index + 1, loop);
        var left = key.Time > before.Time ? (key.Value - before.Value) / (key.Time - before.Time) : Vector4.Zero;
        var right = after.Time > key.Time ? (after.Value - key.Value) / (after.Time - key.Time) : Vector4.Zero;
        if (key.Sharp) return outgoing ? right : left;
        return new Vector4(Smooth(left.X, right.X), Smooth(left.Y, right.Y), Smooth(left.Z, right.Z), Smooth(left.W, right.W));
    }

    /// <summary>Level at a peak, else steep enough to pass through without a swing on either side.</summary>
    private static float Smooth(float left, float right)
    {
        if (left * right <= 0) return 0;
        var mean = (left + right) / 2;
        return MathF.CopySign(MathF.Min(MathF.Abs(mean), 3 * MathF.Min(MathF.Abs(left), MathF.Abs(right))), mean);
    }

    private static bool TryValue(ReadOnlySpan<string> words, out Vector4 value, out int count)
    {
        value = default;
        count = words.Length;
        if (count == 1 && words[0][0] == '#')
        {
            count = 4;
            if (!Color.TryParse(words[0], out var color)) return false;
            value = new Vector4(color.R, color.G, color.B, color.A);
            return true;
        }
        if (count > 4) return false;
        for (var i = 0; i < count; i++)
        {
            if (!TryNumber(words[i], out var number)) return false;
            value[i] = number;
        }
        return true;
    }

    private static bool TryNumber(string text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);

    private readonly record struct Key(float Time, Vector4 Value, bool Sharp);
}
