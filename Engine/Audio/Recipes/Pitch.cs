using System;
using System.Globalization;

namespace Engine.Recipes;

/// <summary>A note such as "C4", "F#3" or "Bb5", or a frequency such as "440".</summary>
internal readonly record struct Pitch(float Hertz)
{
    private const string Steps = "C D EF G A B";

    public static bool TryParse(string text, out Pitch pitch)
    {
        pitch = default;
        if (float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var hertz))
        {
            pitch = new Pitch(hertz);
            return hertz > 0;
        }
        if (text.Length is < 2 or > 3 || text[0] == ' ' || !char.IsAsciiDigit(text[^1])) return false;
        var step = Steps.IndexOf(text[0], StringComparison.Ordinal);
        if (step < 0) return false;
        if (text.Length == 3)
        {
            if (text[1] is not ('#' or 'b')) return false;
            step += text[1] == '#' ? 1 : -1;
        }
        // A4 is the ninth step above C4 and has 440 Hz.
        pitch = new Pitch(440 * MathF.Pow(2, text[^1] - '4' + (step - 9) / 12f));
        return true;
    }
}
