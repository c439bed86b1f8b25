using System;
using System.Collections.Generic;

namespace Engine.Recipes;

/// <summary>What one instrument plays, bar by bar: "C4 E4 . G4 | C4+E4+G4 - - x!".</summary>
/// <remarks>
/// The words of a bar share it evenly. "." is a rest, "-" holds on, "x" is the instrument's own pitch, "%" repeats the
/// bar before; "!" plays a note louder and "?" softer. Notes in one word sound together.
/// </remarks>
internal sealed class Melody
{
    public static readonly Melody None = new([]);

    /// <param name="At">In bars.</param>
    /// <param name="Length">In bars.</param>
    public readonly record struct Stroke(double At, double Length, Pitch? Pitch, float Level);

    private Melody(List<Stroke[]> bars) => Bars = bars;

    public IReadOnlyList<Stroke[]> Bars { get; }

    public static bool TryParse(string text, out Melody melody)
    {
        var bars = new List<Stroke[]>();
        melody = new Melody(bars);
        foreach (var bar in text.Split('|'))
        {
            var words = bar.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words is ["%"] && bars.Count > 0) bars.Add(bars[^1]);
            else if (TryReadBar(words, out var strokes)) bars.Add(strokes);
            else return false;
        }
        return true;
    }

    private static bool TryReadBar(string[] words, out Stroke[] bar)
    {
        var strokes = new List<Stroke>();
        var (step, held) = (1.0 / Math.Max(words.Length, 1), 0);
        for (var i = 0; i < words.Length; i++)
        {
            if (words[i] == "-")
            {
                for (var last = strokes.Count - held; last < strokes.Count; last++) strokes[last] = strokes[last] with { Length = strokes[last].Length + step };
                continue;
            }
            held = 0;
            if (words[i] == ".") continue;
            var level = words[i][^1] switch { '!' => 1.35f, '?' => 0.55f, _ => 1 };
            foreach (var name in words[i].TrimEnd('!', '?').Split('+'))
            {
                var pitch = default(Pitch);
                if (name != "x" && !Pitch.TryParse(name, out pitch))
                {
                    bar = [];
                    return false;
                }
                strokes.Add(new Stroke(i * step, step, name == "x" ? null : pitch, level));
                held++;
            }
        }
        bar = [.. strokes];
        return true;
    }
}
