using System;
using System.Numerics;

namespace Engine;

/// <summary>A graphic draws with this. It takes rectangles in the graphic's own space, and applies position, masks, fading and texture.</summary>
public sealed class CanvasPen
{
    private readonly CanvasMesh _mesh;

    internal CanvasPen(CanvasMesh mesh) => _mesh = mesh;

    internal Matrix3x2 Matrix;
    internal Rect Clip;
    internal float Alpha = 1;
    internal bool Grey;
    internal bool Lit;

    /// <summary>The number of pixels per unit of the canvas. Sprites are rasterised for this size.</summary>
    public float Density { get; internal set; } = 1;

    /// <summary>Draws a part of a picture into a rectangle.</summary>
    public void Draw(Picture picture, Rect place, UvBox part, Color color)
    {
        var (min, max) = (place.Min, place.Max);
        Draw(picture, min, new Vector2(min.X, max.Y), max, new Vector2(max.X, min.Y), part, color);
    }

    public void Draw(Picture picture, Rect place, Color color) => Draw(picture, place, picture.Uv, color);

    /// <summary>Draws a picture into any quad. Its corners are given clockwise, starting at the lower left.</summary>
    public void Draw(Picture picture, Vector2 a, Vector2 b, Vector2 c, Vector2 d, UvBox part, Color color) =>
        Draw(picture.Texture, a, b, c, d, part, color, new Ink(picture.Plain ? InkKind.Plain : InkKind.Art));

    /// <summary>A plain rectangle.</summary>
    public void Fill(Rect place, Color color) => Draw(Pictures.Solid, place, color);

    /// <summary>Draws an outline just inside the edge of a rectangle.</summary>
    public void DrawFrame(Rect place, float width, Color color)
    {
        var (min, max) = (place.Min, place.Max);
        Fill(new Rect(min.X, min.Y, place.Width, width), color);
        Fill(new Rect(min.X, max.Y - width, place.Width, width), color);
        Fill(new Rect(min.X, min.Y + width, width, place.Height - 2 * width), color);
        Fill(new Rect(max.X - width, min.Y + width, width, place.Height - 2 * width), color);
    }

    internal void Draw(Texture? texture, Vector2 a, Vector2 b, Vector2 c, Vector2 d, UvBox part, Color color, Ink ink)
    {
        Span<CanvasCut.Corner> corners = stackalloc CanvasCut.Corner[CanvasCut.MostCorners + 1];
        corners[0] = new CanvasCut.Corner(a, new Vector2(part.Left, part.Bottom));
        corners[1] = new CanvasCut.Corner(b, new Vector2(part.Left, part.Top));
        corners[2] = new CanvasCut.Corner(c, new Vector2(part.Right, part.Top));
        corners[3] = new CanvasCut.Corner(d, new Vector2(part.Right, part.Bottom));
        Draw(texture, corners, color, ink);
    }

    /// <summary>Draws four vertices. The span must be longer, because clipping can add vertices.</summary>
    internal void Draw(Texture? texture, Span<CanvasCut.Corner> corners, Color color, Ink ink)
    {
        var min = new Vector2(float.MaxValue);
        var max = new Vector2(float.MinValue);
        for (var i = 0; i < 4; i++)
        {
            var place = Vector2.Transform(corners[i].Position, Matrix);
            min = Vector2.Min(min, place);
            max = Vector2.Max(max, place);
            corners[i] = corners[i] with { Position = place };
        }
        var (low, high) = (Clip.Min, Clip.Max);
        if (min.X >= high.X || min.Y >= high.Y || max.X <= low.X || max.Y <= low.Y) return;
        var bits = Pack(color);
        if (Grey) ink = ink with { Grey = 255 };
        if (Lit) ink = ink with { Kind = (byte)(ink.Kind + InkKind.Lit) };
        if (min.X >= low.X && min.Y >= low.Y && max.X <= high.X && max.Y <= high.Y)
        {
            Put(texture, corners, 0, 1, 2, 3, bits, ink);
            return;
        }
        var count = CanvasCut.Cut(corners, 4, Clip);
        for (var i = 1; i + 1 < count; i += 2) Put(texture, corners, 0, i, i + 1, Math.Min(i + 2, count - 1), bits, ink);
    }

    private void Put(Texture? texture, ReadOnlySpan<CanvasCut.Corner> corners, int a, int b, int c, int d, uint color, Ink ink)
    {
        var piece = _mesh.Add(texture);
        piece[0] = new CanvasVertex(corners[a].Position, corners[a].Uv, color, ink);
        piece[1] = new CanvasVertex(corners[b].Position, corners[b].Uv, color, ink);
        piece[2] = new CanvasVertex(corners[c].Position, corners[c].Uv, color, ink);
        piece[3] = new CanvasVertex(corners[d].Position, corners[d].Uv, color, ink);
    }

    private uint Pack(Color color)
    {
        var alpha = color.A * Alpha;
        return Byte(color.R * alpha) | Byte(color.G * alpha) << 8 | Byte(color.B * alpha) << 16 | Byte(alpha) << 24;

        static uint Byte(float part) => (uint)(Math.Clamp(part, 0, 1) * 255 + 0.5f);
    }
}
