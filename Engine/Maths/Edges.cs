/*
 * Holds the widths of four sides, shrinks or grows a Rect by them, and reads them from text. As y
 * points up, Bottom goes with the rectangle's Min and Top with its Max.
 */
using System;
using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>Distances from the four sides of a rectangle. Written as one number, as two (sides, then top and bottom), or as all four.</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public Edges(float all) : this(all, all, all, all) { }

    public Vector2 Sum => new(Left + Right, Top + Bottom);

    public static Edges operator *(Edges edges, Vector2 by) => new(edges.Left * by.X, edges.Top * by.Y, edges.Right * by.X, edges.Bottom * by.Y);

    /// <summary>
    /// Edges wider than the rectangle leave a negative size, which Rect.IsEmpty counts as empty.
    /// </summary>
    public Rect Shrink(Rect rect) => Rect.Between(rect.Min + new Vector2(Left, Bottom), rect.Max - new Vector2(Right, Top));

    public Rect Grow(Rect rect) => Rect.Between(rect.Min - new Vector2(Left, Bottom), rect.Max + new Vector2(Right, Top));

    public static bool TryParse(string text, out Edges edges)
    {
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[parts.Length];
        edges = default;
        for (var i = 0; i < parts.Length; i++)
            if (!float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i])) return false;
        // Three numbers are refused, and so is blank text, which has no parts.
        if (parts.Length is not (1 or 2 or 4)) return false;
        // "4 2" gives Left and Right 4, Top and Bottom 2: with two numbers the last is also the
        // second.
        edges = new Edges(numbers[0], numbers[parts.Length > 1 ? 1 : 0], numbers[parts.Length > 2 ? 2 : 0], numbers[^1]);
        return true;
    }
}
