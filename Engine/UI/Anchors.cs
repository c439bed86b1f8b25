using System;
using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>
/// Where a rectangle is attached to its parent, as content files write it: four numbers from 0 to 1 (left, bottom, right,
/// top), two numbers for a single point, or a name. A name also sets the pivot: "Top" is the middle of the upper side,
/// "TopRow" stretches along the upper side. "Fill 20" fills the parent except for a margin, which is written as <see
/// cref="Edges"/>, and "LeftHalf" and "RightHalf" fill a half of it in the same way.
/// </summary>
public readonly record struct Anchors(Vector2 Min, Vector2 Max, Vector2? Pivot = null, Edges? Margin = null)
{
    public static bool TryParse(string text, out Anchors anchors)
    {
        anchors = default;
        var cut = text.IndexOf(' ');
        var name = cut < 0 ? text : text[..cut];
        if (name is "Fill" or "LeftHalf" or "RightHalf")
        {
            var margin = default(Edges);
            if (cut > 0 && !Edges.TryParse(text[cut..], out margin)) return false;
            var (left, right) = (name == "RightHalf" ? 0.5f : 0, name == "LeftHalf" ? 0.5f : 1);
            anchors = new Anchors(new Vector2(left, 0), new Vector2(right, 1), new Vector2(0.5f), margin);
            return true;
        }
        if (text.Length > 0 && char.IsLetter(text[0])) return TryName(text, out anchors);
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length is not (2 or 4)) return false;
        Span<float> numbers = stackalloc float[4];
        for (var i = 0; i < 4; i++)
            if (!float.TryParse(parts[i % parts.Length], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i])) return false;
        anchors = new Anchors(new Vector2(numbers[0], numbers[1]), new Vector2(numbers[2], numbers[3]));
        return true;
    }

    private static bool TryName(string text, out Anchors anchors)
    {
        var (row, column) = (text.EndsWith("Row", StringComparison.Ordinal), text.EndsWith("Column", StringComparison.Ordinal));
        var place = row ? text[..^3] : column ? text[..^6] : text;
        anchors = default;
        if (!Enum.TryParse<Alignment>(place, out var alignment) || !Enum.IsDefined(alignment)) return false;
        var at = alignment.Part();
        anchors = new Anchors(new Vector2(row ? 0 : at.X, column ? 0 : at.Y), new Vector2(row ? 1 : at.X, column ? 1 : at.Y), at);
        return true;
    }
}
