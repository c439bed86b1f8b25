using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Plain text and boxes over the finished picture, for developers: drawn at once, from <see cref="Component.DrawingOverlay"/>.
/// Places are pixels from the upper left.
/// </summary>
public static class OverlayText
{
    public static void Write(string text, Vector2 at, int size, Color color) =>
        Raylib.DrawText(text, (int)at.X, (int)at.Y, size, Native(color));

    public static void Box(Vector2 at, Vector2 size, Color color) => Raylib.DrawRectangleV(at, size, Native(color));

    private static Raylib_cs.Color Native(Color color) =>
        new((byte)(color.R * 255), (byte)(color.G * 255), (byte)(color.B * 255), (byte)(color.A * 255));
}
