using System;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Draws a letter as a signed distance field: each pixel holds its distance to the outline. That keeps letters sharp at
/// every size, and outlines and soft shadows need no further texture.
/// </summary>
internal static class DistanceField
{
    /// <summary>The font size at which the distances are measured, in pixels.</summary>
    public const int Em = 56;

    /// <summary>The value on the outline itself. Higher values are inside the letter.</summary>
    public const float Edge = 0.7f;

    // The distance in pixels between the lowest and the highest value.
    private const float Range = 13;
    private const int Margin = 9;
    private const float Far = 1e10f;

    /// <summary>The value at a distance outside the outline. Distances are fractions of the font size.</summary>
    public static float At(float distance) => Math.Clamp(Edge - distance * Em / Range, 0.01f, 1);

    /// <summary>The difference of values that corresponds to a distance.</summary>
    public static float Span(float distance) => distance * Em / Range;

    /// <summary>Returns a picture whose four channels all hold the distance.</summary>
    public static byte[] Draw(SKPath path, out int width, out int height, out Rect box)
    {
        var bounds = path.TightBounds;
        var (left, top) = ((int)MathF.Floor(bounds.Left) - Margin, (int)MathF.Floor(bounds.Top) - Margin);
        width = (int)MathF.Ceiling(bounds.Right) + Margin - left;
        height = (int)MathF.Ceiling(bounds.Bottom) + Margin - top;
        box = new Rect(left / (float)Em, -(top + height) / (float)Em, width / (float)Em, height / (float)Em);
        var cover = Cover(path, left, top, width, height);
        var outside = new float[width * height];
        var inside = new float[width * height];
        for (var i = 0; i < cover.Length; i++)
        {
            // How much of a pixel is covered tells how far its centre is from the outline.
            var part = 0.5f - cover[i] / 255f;
            outside[i] = cover[i] == 255 ? 0 : cover[i] == 0 ? Far : Square(MathF.Max(0, part));
            inside[i] = cover[i] == 255 ? Far : cover[i] == 0 ? 0 : Square(MathF.Max(0, -part));
        }
        Spread(outside, width, height);
        Spread(inside, width, height);
        var pixels = new byte[width * height * 4];
        for (var i = 0; i < outside.Length; i++)
        {
            var value = Edge - (MathF.Sqrt(outside[i]) - MathF.Sqrt(inside[i])) / Range;
            pixels.AsSpan(i * 4, 4).Fill((byte)(Math.Clamp(value, 0, 1) * 255 + 0.5f));
        }
        return pixels;

        static float Square(float value) => value * value;
    }

    private static byte[] Cover(SKPath path, int left, int top, int width, int height)
    {
        var cover = new byte[width * height];
        var pin = GCHandle.Alloc(cover, GCHandleType.Pinned);
        using (var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Alpha8, SKAlphaType.Premul), pin.AddrOfPinnedObject(), width))
        using (var paint = new SKPaint { IsAntialias = true, Color = SKColors.White })
        {
            surface.Canvas.Translate(-left, -top);
            surface.Canvas.DrawPath(path, paint);
            surface.Canvas.Flush();
        }
        pin.Free();
        return cover;
    }

    /// <summary>Spreads squared distances from the outline's pixels to all others, first along columns, then along rows.</summary>
    private static void Spread(float[] field, int width, int height)
    {
        var longest = Math.Max(width, height);
        var line = new float[longest];
        var lowest = new int[longest];
        var from = new float[longest + 1];
        for (var x = 0; x < width; x++) SpreadLine(field, x, width, height, line, lowest, from);
        for (var y = 0; y < height; y++) SpreadLine(field, y * width, 1, width, line, lowest, from);
    }

    /// <summary>Each known pixel gives a parabola of squared distances. The result is the lowest parabola at each place.</summary>
    private static void SpreadLine(float[] field, int start, int step, int length, float[] line, int[] lowest, float[] from)
    {
        for (var i = 0; i < length; i++) line[i] = field[start + i * step];
        var last = 0;
        (lowest[0], from[0], from[1]) = (0, -Far, Far);
        for (var i = 1; i < length; i++)
        {
            float cross;
            while (true)
            {
                var other = lowest[last];
                cross = (line[i] - line[other] + (float)i * i - (float)other * other) / (2 * (i - other));
                if (cross > from[last] || last == 0) break;
                last--;
            }
            if (cross <= from[last]) (lowest[0], from[0]) = (i, -Far);
            else
            {
                last++;
                (lowest[last], from[last]) = (i, cross);
            }
            from[last + 1] = Far;
        }
        for (int i = 0, at = 0; i < length; i++)
        {
            while (from[at + 1] < i) at++;
            var away = i - lowest[at];
            field[start + i * step] = line[lowest[at]] + away * away;
        }
    }
}
