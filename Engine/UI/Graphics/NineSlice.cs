using System;
using System.Numerics;

namespace Engine;

/// <summary>Draws a sprite as a frame: its corners keep their shape, its sides and middle stretch.</summary>
internal static class NineSlice
{
    /// <summary>
    /// The scale at which the borders of a frame are drawn. If only its ends are sliced, they scale with its thickness, so
    /// they stay round.
    /// </summary>
    /// <param name="multiplier">A larger number gives a finer border.</param>
    public static Vector2 Scale(Sprite sprite, Vector2 size, float multiplier) =>
        new(sprite.Border.Sum is { X: > 0, Y: 0 } ? Math.Max(Math.Min(size.X, size.Y), 1) / sprite.Size.Y : 1 / Math.Max(multiplier, 0.01f));

    /// <summary>Draws only the part of the frame that lies within <paramref name="shown"/>.</summary>
    public static void Draw(CanvasPen pen, Sprite sprite, Rect place, Rect shown, Vector2 scale, Color color)
    {
        var bleed = sprite.Bleed * scale;
        var size = sprite.Size * scale + bleed.Sum;
        var picture = sprite.Draw(size.X * pen.Density, size.Y * pen.Density);
        var border = sprite.Border * scale;
        place = bleed.Grow(place);
        // In a rectangle that is smaller than the borders, they are squeezed.
        var squeeze = Vector2.Min(Vector2.One, place.Size / Vector2.Max(border.Sum, new Vector2(0.001f)));
        var inside = (border * squeeze).Shrink(place);
        ReadOnlySpan<float> xs = [place.X, inside.X, inside.Max.X, place.Max.X];
        ReadOnlySpan<float> ys = [place.Y, inside.Y, inside.Max.Y, place.Max.Y];
        ReadOnlySpan<float> us = [0, border.Left / size.X, 1 - border.Right / size.X, 1];
        ReadOnlySpan<float> vs = [0, border.Bottom / size.Y, 1 - border.Top / size.Y, 1];
        for (var column = 0; column < 3; column++)
            for (var row = 0; row < 3; row++)
                DrawPart(pen, picture, shown, Rect.Between(new Vector2(xs[column], ys[row]), new Vector2(xs[column + 1], ys[row + 1])),
                    picture.Uv.Part(us[column], vs[row], us[column + 1], vs[row + 1]), color);
    }

    /// <summary>The part of a stretched picture that lies within a rectangle.</summary>
    public static void DrawPart(CanvasPen pen, Picture picture, Rect shown, Rect place, UvBox uv, Color color)
    {
        if (place.IsEmpty) return;
        var rest = place.Intersect(shown);
        if (rest.IsEmpty) return;
        var (low, high) = ((rest.Min - place.Min) / place.Size, (rest.Max - place.Min) / place.Size);
        pen.Draw(picture, rest, uv.Part(low.X, low.Y, high.X, high.Y), color);
    }
}
