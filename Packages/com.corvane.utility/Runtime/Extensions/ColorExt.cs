/*
 * Derives colors and hex text from a color without changing the one passed in. Both hex methods
 * turn each part into a byte through ToByte.
 */
using System;
using Engine;

namespace Corvane.Utility;

public static class ColorExt
{
    public static Color SetR(this Color color, float r) => color with { R = r };
    public static Color SetG(this Color color, float g) => color with { G = g };
    public static Color SetB(this Color color, float b) => color with { B = b };
    public static Color SetA(this Color color, float a) => color with { A = a };

    /// <summary>"FF8000", without a sign in front.</summary>
    public static string ToHex(this Color color) => $"{ToByte(color.R):X2}{ToByte(color.G):X2}{ToByte(color.B):X2}";

    public static string ToHexAlpha(this Color color) => $"{color.ToHex()}{ToByte(color.A):X2}";

    public static Color Average(this Color colorA, Color colorB) => Color.Lerp(colorA, colorB, 0.5f);

    /// <summary>
    /// Clamping keeps each part at two hex digits: 1.2 becomes 255, or FF, and 0.5 gives 127.5,
    /// which rounds to 128, or 80.
    /// </summary>
    private static int ToByte(float part) => (int)MathF.Round(Math.Clamp(part, 0, 1) * 255);
}
