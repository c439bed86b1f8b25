/*
 * Draws a flat picture as a rectangle in its object's own xy plane, centred on it, by way of one
 * Sheet that all sprite renderers share. The first Draw with a sprite makes that Sheet; Free gives
 * it up, and a later Draw makes a new one.
 */
using System.Numerics;

namespace Engine;

/// <summary>Shows a sprite in the world, unlit: upright around its object, and seen from both sides.</summary>
public sealed class SpriteRenderer : FreeRenderer
{
    /// <summary>Along the longer side of a drawing.</summary>
    private const float Pixels = 256;

    private static Sheet? _card;

    [Authored] public Sprite? Sprite { get; set; }

    [Authored] public Color Color { get; set; } = Color.White;

    /// <summary>Width and height in metres.</summary>
    [Authored] public Vector2 Size { get; set; } = Vector2.One;

    public override Bounds Bounds => Bounds.Empty.With(new Vector3(Size / -2, 0)).With(new Vector3(Size / 2, 0)).Transformed(Transform.ToWorld);

    internal static void Free()
    {
        _card?.Dispose();
        _card = null;
    }

    internal override void Draw(Camera camera)
    {
        if (Sprite is null) return;
        // The longer side becomes 256 pixels and the shape is kept: a sprite of 2 by 1 is asked
        // for at 256 by 128, whatever Size is in metres.
        var pixels = Sprite.Size * (Pixels / float.Max(Sprite.Size.X, Sprite.Size.Y));
        var (texture, uv, plain) = Sprite.Draw(pixels.X, pixels.Y);
        _card ??= new Sheet("SpriteFragment.glsl", "SpriteVertex.glsl");
        var program = _card.Program;
        program.Use();
        program.Set("toPicture", Matrix4x4.CreateScale(new Vector3(Size / 2, 1)) * Transform.ToWorld * camera.View * camera.Projection * RenderTarget.Flip);
        program.Set("part", new Vector4(uv.Left, uv.Bottom, uv.Right, uv.Top));
        program.Set("art", GroundShade.Slot + 1, texture ?? ArtSheet.Texture);
        program.Set("tint", Color);
        program.Set("plain", plain ? 1 : 0);
        _card.Draw(BlendMode.Premultiplied, DepthMode.Test);
    }
}
