using System;
using System.Numerics;

namespace Engine;

public enum FillMethod
{
    Right = 0,
    Left = 1,
    Up = 2,
    Down = 3,

    /// <summary>Round the middle, from the top, as a clock goes.</summary>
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

    /// <summary>What a straight fill covers.</summary>
    public static Rect Part(Rect rect, FillMethod method, float amount) => method switch
    {
        FillMethod.Right => rect with { Width = rect.Width * amount },
        FillMethod.Left => rect with { X = rect.X + rect.Width * (1 - amount), Width = rect.Width * amount },
        FillMethod.Up => rect with { Height = rect.Height * amount },
        FillMethod.Down => rect with { Y = rect.Y + rect.Height * (1 - amount), Height = rect.Height * amount },
        _ => rect,
    };

    /// <summary>A fan around the middle that stops at each corner on its way.</summary>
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

    /// <summary>The point of the unit square's edge after a part of the round, from the middle of its top.</summary>
    private static Vector2 Edge(float turn)
    {
        var (x, y) = MathF.SinCos(turn * MathF.Tau);
        return new Vector2(0.5f) + new Vector2(x, y) * 0.5f / MathF.Max(MathF.Abs(x), MathF.Abs(y));
    }
}
