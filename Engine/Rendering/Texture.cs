using System;
using Raylib_cs;

namespace Engine;

/// <summary>A picture in graphics memory: drawn art, a rendered target, or bytes that came from outside.</summary>
public class Texture : EngineObject, IDisposable
{
    internal Texture(uint id, int width, int height)
    {
        Id = id;
        Width = width;
        Height = height;
    }

    public int Width { get; protected set; }

    public int Height { get; protected set; }

    /// <summary>The number by which OpenGL knows it.</summary>
    internal uint Id { get; set; }

    /// <summary>From rows of red, green, blue and alpha bytes, the top row first.</summary>
    public static Texture FromPixels(ReadOnlySpan<byte> rgba, int width, int height, bool smooth = true)
    {
        if (rgba.Length != width * height * 4) throw new ArgumentException($"{width}×{height} pixels need {width * height * 4} bytes, not {rgba.Length}");
        return Create(rgba, width, height, smooth);
    }

    public virtual void Dispose()
    {
        if (Gone) return;
        Gone = true;
        if (Window.IsOpen) Rlgl.UnloadTexture(Id);
        GC.SuppressFinalize(this);
    }

    /// <summary>Room to write pictures into. What hasn't been written holds anything.</summary>
    internal static Texture Unfilled(int width, int height) => Create([], width, height, true);

    private static unsafe Texture Create(ReadOnlySpan<byte> rgba, int width, int height, bool smooth)
    {
        uint id;
        fixed (byte* pixels = rgba) id = Rlgl.LoadTexture(pixels, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        var handle = new Texture2D { Id = id, Width = width, Height = height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 };
        Raylib.SetTextureFilter(handle, smooth ? TextureFilter.Bilinear : TextureFilter.Point);
        return new Texture(id, width, height);
    }
}
