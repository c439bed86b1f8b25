using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>
/// Caches the rasterised pictures by source and size. While a size keeps changing, as in an animation or when the window is
/// resized, a picture of another size and nearly the same shape is stretched until it has settled. An item's icon isn't
/// stretched into a large picture, because that looks coarse just when the item is presented.
/// </summary>
internal static class Pictures
{
    private const double Rest = 0.12;

    /// <summary>How much wider or narrower a picture may look than it should, until the right one is drawn.</summary>
    private const float WidestStretch = 1.2f;

    /// <summary>How much larger a model's picture may be shown than it was drawn, unless the window is being resized.</summary>
    private const float LargestGrowth = 1.5f;

    private static readonly Dictionary<IArt, List<Entry>> Known = [];
    private static readonly Dictionary<(IArt Art, int Width, int Height), double> Wanted = [];
    private static Picture _solid;
    private static int _generation = -1;
    private static double _nextLook;
    private static Vector2 _windowSize;
    private static double? _resizedAt;

    /// <summary>Increases when better pictures are available, so that canvases redraw.</summary>
    public static int Version { get; private set; }

    /// <summary>A white pixel, for filling with plain colour.</summary>
    public static Picture Solid
    {
        get
        {
            if (_generation != ArtSheet.Generation) Forget();
            if (_solid != default) return _solid;
            Span<byte> white = stackalloc byte[4 * 4 * 4];
            white.Fill(255);
            var uv = ArtSheet.Add(white, 4, 4);
            if (_generation != ArtSheet.Generation) Forget();
            return _solid = new Picture(null, uv.Part(0.25f, 0.25f, 0.75f, 0.75f));
        }
    }

    public static Picture Get(Sprite sprite, IArt art, float width, float height)
    {
        var size = (Width: Math.Clamp((int)MathF.Round(width), 1, 4096), Height: Math.Clamp((int)MathF.Round(height), 1, 4096));
        if (_generation != ArtSheet.Generation) Forget();
        if (!Known.TryGetValue(art, out var entries)) Known.Add(art, entries = []);
        Entry? nearest = null;
        foreach (var entry in entries)
        {
            if (entry.Width == size.Width && entry.Height == size.Height) return entry.Picture;
            if (!HasShape(entry, size)) continue;
            if (nearest is null || Math.Abs(entry.Height - size.Height) < Math.Abs(nearest.Height - size.Height)) nearest = entry;
        }
        var coarse = art is ModelPortrait && _resizedAt is null && size.Height > nearest?.Height * LargestGrowth;
        if (nearest is not null && !coarse && !HasRested(art, size)) return nearest.Picture;
        var drawn = new Entry(size.Width, size.Height, Draw(sprite, art, size.Width, size.Height));
        // Adding the picture may have emptied the atlas.
        if (_generation != ArtSheet.Generation) Forget();
        if (!Known.TryGetValue(art, out entries)) Known.Add(art, entries = []);
        entries.Add(drawn);
        return drawn.Picture;
    }

    /// <summary>Rasterises the sizes that have settled. Called once per frame.</summary>
    public static void Look()
    {
        ClearAfterResize();
        if (Wanted.Count == 0 || Time.RealNow < _nextLook) return;
        Version++;
        _nextLook = Time.RealNow + Rest;
        // Forget sizes that appeared only for a moment in an animation. On a slow machine, a single frame can take longer than that.
        var moment = Math.Max(3 * Rest, 2 * Time.RealDelta);
        foreach (var (key, since) in Wanted)
            if (Time.RealNow - since > moment) Wanted.Remove(key);
    }

    public static void Clear()
    {
        ArtSheet.Clear();
        Forget();
    }

    /// <summary>After a resize nearly every picture is needed in a new size. The old ones are freed once the window's size rests.</summary>
    private static void ClearAfterResize()
    {
        if (_windowSize != Window.Size)
        {
            _windowSize = Window.Size;
            _resizedAt = Known.Count > 0 ? Time.RealNow : null;
        }
        else if (Time.RealNow - _resizedAt >= Rest)
        {
            _resizedAt = null;
            Clear();
        }
    }

    private static Picture Draw(Sprite sprite, IArt art, int width, int height)
    {
        try
        {
            var pixels = art.Draw(width, height);
            if (ArtSheet.Fits(width, height)) return new Picture(null, ArtSheet.Add(pixels, width, height));
            return new Picture(Window.IsOpen ? Texture.FromPixels(pixels, width, height) : null, UvBox.Whole);
        }
        catch (Exception failure) when (failure is FormatException or System.Xml.XmlException)
        {
            Log.Error($"the drawing {sprite.Name} can't be drawn: {failure.Message}");
            return new Picture(null, default);
        }
    }

    private static bool HasShape(Entry entry, (int Width, int Height) size)
    {
        var stretch = (float)size.Width * entry.Height / ((float)size.Height * entry.Width);
        return stretch is < WidestStretch and > 1 / WidestStretch;
    }

    private static bool HasRested(IArt art, (int Width, int Height) size)
    {
        var key = (art, size.Width, size.Height);
        if (!Wanted.TryGetValue(key, out var since))
        {
            if (Wanted.Count == 0) _nextLook = Time.RealNow + Rest;
            Wanted.Add(key, Time.RealNow);
            return false;
        }
        if (Time.RealNow - since < Rest) return false;
        Wanted.Remove(key);
        return true;
    }

    private static void Forget()
    {
        foreach (var entries in Known.Values)
            foreach (var entry in entries) entry.Picture.Texture?.Dispose();
        Known.Clear();
        Wanted.Clear();
        _solid = default;
        _generation = ArtSheet.Generation;
    }

    private sealed record Entry(int Width, int Height, Picture Picture);
}
