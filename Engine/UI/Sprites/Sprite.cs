using System.IO;
using System.Numerics;

namespace Engine;

/// <summary>
/// A picture for the canvas: an SVG drawing, drawn at just the size at which it is shown, or a texture that somebody
/// else fills.
/// </summary>
public sealed class Sprite : EngineObject
{
    private readonly SvgArt? _art;
    private readonly Texture? _texture;
    private readonly bool _plain;

    private Sprite(string name, SvgArt? art, Texture? texture, bool plain)
    {
        Name = name;
        (_art, _texture, _plain) = (art, texture, plain);
    }

    /// <summary>As drawn, in units of the canvas.</summary>
    public Vector2 Size => _art?.Size ?? new Vector2(_texture!.Width, _texture.Height);

    /// <summary>Left, bottom, right, top: the part that keeps its shape when the sprite serves as a frame.</summary>
    public Vector4 Border => _art?.Border ?? Vector4.Zero;

    public static Sprite FromSvg(string name, string text) => new(name, new SvgArt(text), null, false);

    public static Sprite FromFile(string file) => FromSvg(Path.GetFileNameWithoutExtension(file), File.ReadAllText(file));

    /// <summary>Shows a texture as it is at each moment. Say whether its colours are multiplied by their alpha, as those of render targets are.</summary>
    public static Sprite FromTexture(Texture texture, bool premultiplied = false, string name = "") => new(name, null, texture, !premultiplied);

    /// <summary>The finished picture for a size in pixels.</summary>
    public Picture Draw(float width, float height) =>
        _texture is not null ? new Picture(_texture, UvBox.Whole, _plain) : Pictures.Get(this, _art!, width, height);
}
