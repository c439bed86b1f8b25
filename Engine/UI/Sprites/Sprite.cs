using System;
using System.IO;
using System.Numerics;

namespace Engine;

/// <summary>
/// A picture for the canvas: an SVG drawing, drawn at just the size at which it is shown, or a texture that somebody
/// else fills.
/// </summary>
[FileEnding(".svg")]
public sealed class Sprite : Asset
{
    private readonly Texture? _texture;
    private readonly bool _plain;
    private SvgArt? _art;

    private Sprite() { }

    private Sprite(string name, SvgArt? art, Texture? texture, bool plain)
    {
        Name = name;
        (_art, _texture, _plain) = (art, texture, plain);
    }

    /// <summary>Another sprite that it shows. So a sheet can give its own names and numbers to drawings.</summary>
    [Authored]
    public Sprite? Drawing { get; private set; }

    /// <summary>As drawn, in units of the canvas.</summary>
    public Vector2 Size => _texture is null ? Art.Size : new Vector2(_texture.Width, _texture.Height);

    /// <summary>Left, bottom, right, top: the part that keeps its shape when the sprite serves as a frame.</summary>
    public Vector4 Border => _texture is null ? Art.Border : Vector4.Zero;

    private SvgArt Art => Drawing?.Art ?? _art ?? SvgArt.Missing;

    public static Sprite FromSvg(string name, string text) => new(name, new SvgArt(text), null, false);

    /// <summary>Shows a texture as it is at each moment. Say whether its colours are multiplied by their alpha, as those of render targets are.</summary>
    public static Sprite FromTexture(Texture texture, bool premultiplied = false, string name = "") => new(name, null, texture, !premultiplied);

    /// <summary>The finished picture for a size in pixels.</summary>
    public Picture Draw(float width, float height) =>
        _texture is not null ? new Picture(_texture, UvBox.Whole, _plain) : Pictures.Get(this, Art, width, height);

    protected internal override void Built()
    {
        if (!SourceFile.EndsWith(".svg", StringComparison.OrdinalIgnoreCase))
        {
            if (Drawing is null) Mistake("needs a drawing");
            return;
        }
        try
        {
            _art = new SvgArt(File.ReadAllText(SourceFile));
        }
        catch (Exception failure) when (failure is FormatException or System.Xml.XmlException)
        {
            Mistake(failure.Message);
        }
    }
}
