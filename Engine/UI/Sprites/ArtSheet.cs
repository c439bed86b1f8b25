using System;
using System.Buffers;
using System.Collections.Generic;

namespace Engine;

/// <summary>
/// The texture atlas of all rasterised sprites and letters, so that a whole screen is one draw call. When it is full, it is
/// emptied, and whatever is still in use is added again. If that happens too often, the new atlas is larger.
/// </summary>
internal static unsafe class ArtSheet
{
    private const int FirstSide = 2048;
    private const int LastSide = 4096;

    /// <summary>In seconds. An atlas that fills up sooner is too small for the screens that a player alternates between.</summary>
    private const double ShortLife = 120;

    // The outline of the used area, as steps from left to right: where each step begins, and the height that is used there.
    private static readonly List<(int X, int Y)> Skyline = [];
    private static Texture? _texture;
    private static int _width = FirstSide;
    private static int _height = FirstSide;
    private static double _begun;

    /// <summary>Increases each time the atlas is emptied and everything must be added again.</summary>
    public static int Generation { get; private set; }

    public static Texture Texture => _texture ??= Texture.Unfilled(_width, _height);

    /// <summary>Whether a picture is small enough for the atlas.</summary>
    public static bool Fits(int width, int height) => width <= FirstSide / 2 && height <= FirstSide / 2;

    /// <summary>Adds a picture, given as premultiplied RGBA bytes with the top row first.</summary>
    public static UvBox Add(ReadOnlySpan<byte> pixels, int width, int height)
    {
        // A border of one pixel repeats the picture's edge, so that texture filtering doesn't pick up a neighbour.
        if (!TryPlace(width + 2, height + 2, out var x, out var y))
        {
            StartAnew();
            if (!TryPlace(width + 2, height + 2, out x, out y)) throw new ArgumentException($"{width}×{height} pixels don't fit");
        }
        if (Window.IsOpen) Write(pixels, width, height, x, y);
        return new UvBox((x + 1f) / _width, (y + 1f + height) / _height, (x + 1f + width) / _width, (y + 1f) / _height);
    }

    public static void Clear()
    {
        _texture?.Dispose();
        _texture = null;
        Skyline.Clear();
        Generation++;
        _begun = Time.RealNow;
    }

    private static void StartAnew()
    {
        var life = Time.RealNow - _begun;
        Clear();
        if (life > ShortLife) return;
        if (_width <= _height && _width < LastSide) _width *= 2;
        else if (_height < LastSide) _height *= 2;
    }

    /// <summary>Finds the lowest free place, and among equals the leftmost.</summary>
    private static bool TryPlace(int width, int height, out int x, out int y)
    {
        if (Skyline.Count == 0) Skyline.Add((0, 0));
        (x, y) = (0, int.MaxValue);
        for (var i = 0; i < Skyline.Count; i++)
        {
            var left = Skyline[i].X;
            if (left + width > _width) break;
            var top = 0;
            for (var j = i; j < Skyline.Count && Skyline[j].X < left + width; j++) top = Math.Max(top, Skyline[j].Y);
            if (top < y && top + height <= _height) (x, y) = (left, top);
        }
        if (y == int.MaxValue) return false;
        Raise(x, x + width, y + height);
        return true;
    }

    /// <summary>Raises the outline over a new picture, which always begins at the start of a step.</summary>
    private static void Raise(int from, int to, int height)
    {
        var first = Skyline.FindIndex(step => step.X == from);
        var end = first;
        var after = 0;
        while (end < Skyline.Count && Skyline[end].X < to) after = Skyline[end++].Y;
        var next = end < Skyline.Count ? Skyline[end].X : _width;
        Skyline.RemoveRange(first, end - first);
        Skyline.Insert(first, (from, height));
        if (to < next) Skyline.Insert(first + 1, (to, after));
    }

    private static void Write(ReadOnlySpan<byte> pixels, int width, int height, int x, int y)
    {
        var (fullWidth, fullHeight) = (width + 2, height + 2);
        var framed = ArrayPool<byte>.Shared.Rent(fullWidth * fullHeight * 4);
        for (var row = 0; row < fullHeight; row++)
        {
            var source = pixels.Slice(Math.Clamp(row - 1, 0, height - 1) * width * 4, width * 4);
            var target = framed.AsSpan(row * fullWidth * 4, fullWidth * 4);
            source.CopyTo(target[4..]);
            source[..4].CopyTo(target);
            source[^4..].CopyTo(target[^4..]);
        }
        Gpu.Bind(0, Texture.Id);
        fixed (byte* data = framed) Gl.TexSubImage2D(Gl.Texture2D, 0, x, y, fullWidth, fullHeight, Gl.Rgba, Gl.UnsignedByte, data);
        ArrayPool<byte>.Shared.Return(framed);
    }
}
