using System;
using System.Numerics;

namespace Engine;

public enum FillMethod
{
    Right = 0,
    Left = 1,
    Up = 2,
    Down = 3,

    /// <summary>Clockwise around the centre, starting at the top.</summary>
    Clockwise = 4,
    CounterClockwise = 5,
}

/// <summary>Draws the part of a picture up to which it is filled.</summary>
internal static class ImageFill
{
    public static void Draw(CanvasPen pen, Picture picture, Rect rect, FillMethod method, float amount, Color color)
    {
        if (amount <= 0) return;
        if (method < FillMethod.Clockwise || amount >= 1) NineSlice.DrawPart(pen, picture, Part(rect, method, amount), rect, picture.Uv, color);
        else DrawRound(pen, picture, rect, method == FillMethod.Clockwise ? 1 : -1, amount, color);
    }

    /// <summary>The part of a rectangle that a horizontal or vertical fill covers.</summary>
    public static Rect Part(Rect rect, FillMethod method, float amount) => method switch
    {
        FillMethod.Right => rect with { Width = rect.Width * amount },
        FillMethod.Left => rect with { X = rect.X + rect.Width * (1 - amount), Width = rect.Width * amount },
        FillMethod.Up => rect with { Height = rect.Height * amount },
        FillMethod.Down => rect with { Y = rect.Y + rect.Height * (1 - amount), Height = rect.Height * amount },
        _ => rect,
    };

    /// <summary>Draws triangles around the centre, with a vertex at each corner that the fill passes.</summary>
    private static void DrawRound(CanvasPen pen, Picture picture, Rect rect, int way, float amount, Color color)
    {
        ReadOnlySpan<float> stops = [0.125f, 0.375f, 0.625f, 0.875f, 1];
        var from = 0f;
        Span<CanvasCut.Corner> corners = stackalloc CanvasCut.Corner[CanvasCut.MostCorners + 1];
        foreach (var stop in stops)
        {
            var to = Math.Min(stop, amount);
            Vector2 a = Edge(from * way), b = Edge(to * way), middle = new(0.5f);
            corners[0] = At(middle);
            corners[1] = At(a);
            corners[2] = At(b);
            corners[3] = corners[0];
            pen.Draw(picture.Texture, corners, color, new Ink(picture.Plain ? InkKind.Plain : InkKind.Art));
            from = to;
            if (to >= amount) return;
        }

        CanvasCut.Corner At(Vector2 part) => new(rect.Min + rect.Size * part, picture.Uv.At(part.X, part.Y));
    }

    /// <summary>The point on the edge of a unit square after a fraction of a turn, starting at the top centre.</summary>
    private static Vector2 Edge(float turn)
    {
        var (x, y) = MathF.SinCos(turn * MathF.Tau);
        return new Vector2(0.5f) + new Vector2(x, y) * 0.5f / MathF.Max(MathF.Abs(x), MathF.Abs(y));
    }
}
