using System;
using System.Numerics;

namespace Engine;

/// <summary>
/// Where the sky can't reach the ground well: beside walls, under trees and cars. A blurred picture of how high things
/// stand, seen from above; surfaces below that height get less light from the sky. It is drawn anew only when the view
/// has gone far enough or the scenery has changed.
/// </summary>
internal sealed unsafe class GroundShade : IDisposable
{
    public const int Slot = ShadowMap.Slot + 1;

    private const int Size = 256;

    /// <summary>The side of the picture in the world, in metres.</summary>
    private const float Side = 112;

    /// <summary>The view may go this far before the picture follows.</summary>
    private const float Stride = 16;

    private const float Low = -4, High = 60;

    private readonly uint _depth;
    private readonly uint _frame;
    private readonly RenderTarget _across = new(Size, Size, false);
    private readonly RenderTarget _blurred = new(Size, Size, false);
    private readonly Sheet _blur = new("GroundShade.glsl");
    private Vector2 _corner = new(float.NaN);
    private int _version;

    public GroundShade()
    {
        uint texture, frame;
        Gl.GenTextures(1, &texture);
        Gpu.Bind(Slot, texture);
        Gl.TexImage2D(Gl.Texture2D, 0, Gl.DepthComponent24, Size, Size, 0, Gl.DepthComponent, Gl.UnsignedInt, null);
        foreach (var option in (ReadOnlySpan<uint>)[Gl.MinFilter, Gl.MagFilter]) Gl.TexParameteri(Gl.Texture2D, option, Gl.Nearest);
        foreach (var option in (ReadOnlySpan<uint>)[Gl.WrapS, Gl.WrapT]) Gl.TexParameteri(Gl.Texture2D, option, Gl.ClampToEdge);
        Gl.GenFramebuffers(1, &frame);
        Gl.BindFramebuffer(Gl.Framebuffer, frame);
        Gl.FramebufferTexture2D(Gl.Framebuffer, Gl.DepthAttachment, Gl.Texture2D, texture, 0);
        Gl.DrawBuffer(Gl.Zero);
        Gl.ReadBuffer(Gl.Zero);
        (_depth, _frame) = (texture, frame);
    }

    /// <summary>Where the picture lies: its corner, and one over its side.</summary>
    public Vector4 Place => new(_corner, 1 / Side, 1);

    /// <summary>Follows the middle of the view. It disturbs the frame's view, which must be set afterwards.</summary>
    public void Follow(Vector3 middle, LayerMask layers, FrameUniforms frame)
    {
        var corner = new Vector2(MathF.Round(middle.X / Stride), MathF.Round(middle.Z / Stride)) * Stride - new Vector2(Side / 2);
        if (corner == _corner && _version == Scenery.Still.Version) return;
        (_corner, _version) = (corner, Scenery.Still.Version);

        // From above: x to the right, z upwards, the highest nearest.
        var view = Matrix4x4.CreateTranslation(-corner.X, -Low, -corner.Y)
            * new Matrix4x4(2 / Side, 0, 0, 0, 0, 0, -2 / (High - Low), 0, 0, 2 / Side, 0, 0, -1, -1, 1, 1);
        frame.SetView(view);
        frame.Upload();
        Gl.BindFramebuffer(Gl.Framebuffer, _frame);
        Gl.Viewport(0, 0, Size, Size);
        Gpu.SetState(BlendMode.Opaque, DepthMode.TestAndWrite, false);
        Gl.Clear(Gl.DepthBit);
        Scenery.Still.Draw(new PassView(view, middle, layers, PassKind.Shadow));

        Blur(_across, _depth, new Vector2(1, 0), true);
        Blur(_blurred, _across.Id, new Vector2(0, 1), false);
    }

    public void Bind() => Gpu.Bind(Slot, _blurred.Id);

    public void Dispose()
    {
        _across.Dispose();
        _blurred.Dispose();
        _blur.Dispose();
        if (!Window.IsOpen) return;
        var (texture, frame) = (_depth, _frame);
        Gl.DeleteTextures(1, &texture);
        Gl.DeleteFramebuffers(1, &frame);
    }

    private void Blur(RenderTarget into, uint from, Vector2 way, bool isDepth)
    {
        using var drawing = into.Begin();
        _blur.Program.Use();
        _blur.Program.Set("source", Slot, from);
        _blur.Program.Set("way", way / Size);
        _blur.Program.Set("heights", isDepth ? new Vector2(Low, High) : default);
        _blur.Draw();
    }
}
