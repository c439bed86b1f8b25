using System;
using System.Numerics;

namespace Engine;

/// <summary>
/// A picture for the canvas: an SVG drawing or a model, drawn at just the size at which it is shown, or a texture that
/// somebody else fills.
/// </summary>
[FileEnding(".svg")]
public sealed class Sprite : Asset
{
    private readonly Texture? _texture;
    private readonly bool _plain;
    private SvgArt? _art;
    private Texture? _wholeTexture;
    private ModelPortrait? _portrait;

    private Sprite() { }

    private Sprite(string name, SvgArt? art, Texture? texture, bool plain)
    {
        Name = name;
        (_art, _texture, _plain) = (art, texture, plain);
    }

    /// <summary>The sprite that this one shows. With it, a sheet can give drawings its own names and numbers.</summary>
    [Authored]
    public Sprite? Drawing { get; private set; }

    /// <summary>Replaces colours of that drawing: "#5CC96A=#F59A32 #1F7C3D=#A9500F".</summary>
    [Authored]
    private string colors = "";

    /// <summary>A model to show in place of a drawing. It fills a square.</summary>
    [Authored]
    private Mesh? model;

    /// <summary>How the model is turned. Unturned, its front is seen a little from above.</summary>
    [Authored]
    private Quaternion turn = Quaternion.Identity;

    /// <summary>When set, the picture shows only the parts of the model that hang on these joints, such as one shoe of a pair.</summary>
    [Authored]
    private string[] joints = [];

    /// <summary>The size as drawn, in units of the canvas, without shadow or glow.</summary>
    public Vector2 Size =>
        Portrait is not null ? new Vector2(ModelPortrait.Side) : _texture is null ? Art.Size - Art.Bleed.Sum : new Vector2(_texture.Width, _texture.Height);

    /// <summary>The nine-slice borders, measured from the edges of the drawing.</summary>
    public Edges Border => _texture is null ? Art.Border : default;

    /// <summary>How far a shadow or glow reaches outside the rectangle in which the sprite is shown.</summary>
    public Edges Bleed => _texture is null ? Art.Bleed : default;

    private SvgArt Art => _art ?? Drawing?.Art ?? SvgArt.Missing;

    private ModelPortrait? Portrait => _portrait ?? Drawing?.Portrait;

    public static Sprite FromSvg(string name, string text) => new(name, new SvgArt(text), null, false);

    /// <summary>Creates a sprite that shows a texture, including later changes of it. Render targets have premultiplied alpha.</summary>
    public static Sprite FromTexture(Texture texture, bool premultiplied = false, string name = "") => new(name, null, texture, !premultiplied);

    /// <summary>Returns the picture for a size in pixels.</summary>
    public Picture Draw(float width, float height) =>
        _texture is not null ? new Picture(_texture, UvBox.Whole, _plain) : Pictures.Get(this, Portrait ?? (IArt)Art, width, height);

    /// <summary>The drawing as a texture of its own, at the size that it is drawn in, for shaders. It is null without a window.</summary>
    public Texture? ToTexture()
    {
        if (_texture is not null || !Window.IsOpen) return _texture;
        var (width, height) = ((int)Art.Size.X, (int)Art.Size.Y);
        return _wholeTexture ??= Texture.FromPixels(Rasterise(width, height), width, height);
    }

    /// <summary>Rasterises the drawing as premultiplied RGBA bytes, without putting it on the GPU.</summary>
    internal byte[] Rasterise(int width, int height) => Art.Draw(width, height);

    protected internal override void Built()
    {
        if (!SourceFile.EndsWith(".svg", StringComparison.OrdinalIgnoreCase))
        {
            if (model is not null) _portrait = new ModelPortrait(model, turn, ShownJoints());
            else if (Drawing is null) Mistake("needs a drawing or a model");
            else if (colors.Length > 0) _art = Recolor(Drawing.Art.Text);
            return;
        }
        try
        {
            _art = new SvgArt(ReadSourceText());
        }
        catch (Exception failure) when (failure is FormatException or System.Xml.XmlException)
        {
            Mistake(failure.Message);
        }
    }

    private int[] ShownJoints() => Array.ConvertAll(joints, joint =>
    {
        var index = (model as Model)?.Skeleton?.IndexOf(joint) ?? -1;
        if (index < 0) Mistake($"the model {model!.Name} has no joint \"{joint}\"");
        return index;
    });

    private SvgArt Recolor(string text)
    {
        foreach (var pair in colors.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var cut = pair.IndexOf('=');
            if (cut < 0 || !Color.TryParse(pair.AsSpan(cut + 1), out _)) Mistake($"colors takes pairs such as #5CC96A=#F59A32, not \"{pair}\"");
            else if (!text.Contains(pair[..cut], StringComparison.OrdinalIgnoreCase)) Mistake($"the drawing {Drawing!.Name} has no colour {pair[..cut]}");
            else text = text.Replace(pair[..cut], pair[(cut + 1)..], StringComparison.OrdinalIgnoreCase);
        }
        return new SvgArt(text);
    }
}
