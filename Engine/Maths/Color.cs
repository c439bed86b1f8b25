/*
 * Holds a colour as four floats and converts it from and to hex text. Parse wraps TryParse and
 * throws where that returns false; ToHex goes back through Part. The arithmetic doesn't clamp, so
 * parts may leave 0 to 1 until ToHex limits them.
 */
using System;
using System.Globalization;

namespace Engine;

/// <summary>A colour of four parts, each from 0 to 1, not premultiplied.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    /// <summary>Reads "#RGB", "#RRGGBB" or "#RRGGBBAA"; the sign in front may be left out.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        // Stays the result when the text is refused.
        color = White;
        if (text.Length > 0 && text[0] == '#') text = text[1..];
        // Four digits are read as well, the last one being alpha.
        if (text.Length is not (3 or 4 or 6 or 8)) return false;
        if (!uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var bits)) return false;
        var wide = text.Length > 4;
        var count = wide ? text.Length / 2 : text.Length;
        Span<float> parts = [1, 1, 1, 1];
        // Goes backwards because the last part sits in the lowest bits: "3B4A6B" yields 6B, 4A,
        // then 3B, and alpha keeps its 1. A single digit is divided by 15, so F gives 1 just as FF
        // does.
        for (var i = count - 1; i >= 0; i--)
        {
            parts[i] = wide ? (bits & 0xFF) / 255f : (bits & 0xF) / 15f;
            bits >>= wide ? 8 : 4;
        }
        color = new Color(parts[0], parts[1], parts[2], parts[3]);
        return true;
    }

    public static Color Parse(string text) =>
        TryParse(text, out var color) ? color : throw new FormatException($"\"{text}\" is no colour such as #3B4A6B");

    public static Color Lerp(Color a, Color b, float t) =>
        new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>
    /// Scales alpha too; use WithAlpha to set it apart.
    /// </summary>
    public static Color operator *(Color a, float factor) => new(a.R * factor, a.G * factor, a.B * factor, a.A * factor);

    /// <summary>"RRGGBB", as rich text takes it. The alpha is left out.</summary>
    public string ToHex() => $"{Part(R):X2}{Part(G):X2}{Part(B):X2}";

    public Color WithAlpha(float alpha) => new(R, G, B, alpha);

    /// <summary>
    /// Clamping keeps each part at two hex digits: 0.5 becomes 127.5, rounds to 128 and prints as
    /// 80.
    /// </summary>
    private static int Part(float value) => (int)MathF.Round(float.Clamp(value, 0, 1) * 255);
}
