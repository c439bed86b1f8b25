using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A vertex of a canvas mesh. Its colour is premultiplied by alpha.</summary>
[StructLayout(LayoutKind.Sequential)]
internal record struct CanvasVertex(Vector2 Position, Vector2 Uv, uint Color, Ink Ink);

/// <summary>How a piece reads its texture.</summary>
/// <param name="Kind">See <see cref="InkKind"/>.</param>
/// <param name="Edge">Letters: the distance from the outline at which the colour ends, 128 on the outline itself.</param>
/// <param name="Softness">Letters: how far the colour fades out.</param>
/// <param name="Grey">How much colour is taken away.</param>
[StructLayout(LayoutKind.Sequential)]
internal readonly record struct Ink(byte Kind, byte Edge = 0, byte Softness = 0, byte Grey = 0);

internal static class InkKind
{
    /// <summary>A picture with premultiplied alpha.</summary>
    public const byte Art = 0;

    /// <summary>A distance field of a letter.</summary>
    public const byte Letter = 1;

    /// <summary>A picture without premultiplied alpha.</summary>
    public const byte Plain = 2;

    /// <summary>A picture used as a hole: nothing is drawn where it is solid.</summary>
    public const byte Hole = 3;

    /// <summary>Added to each of the others: nearer to white.</summary>
    public const byte Lit = 8;
}

/// <summary>The texture coordinates at the four edges of a quad.</summary>
public readonly record struct UvBox(float Left, float Bottom, float Right, float Top)
{
    public static readonly UvBox Whole = new(0, 1, 1, 0);

    public Vector2 At(float x, float y) => new(Left + (Right - Left) * x, Bottom + (Top - Bottom) * y);

    /// <summary>Returns a part of this part. The arguments are fractions from 0 to 1.</summary>
    public UvBox Part(float left, float bottom, float right, float top)
    {
        var (min, max) = (At(left, bottom), At(right, top));
        return new UvBox(min.X, min.Y, max.X, max.Y);
    }
}
