using System;

namespace Engine;

/// <summary>A picture that is drawn into instead of the window: colour, alpha and, if wanted, depth. Its top row comes first.</summary>
public sealed unsafe class RenderTarget : Texture
{
    private uint _frame;
    private uint _depth;

    /// <summary>A size below one pixel counts as one.</summary>
    public RenderTarget(int width, int height, bool depth = true) : base(0, Math.Max(width, 1), Math.Max(height, 1)) => Build(depth);

    internal uint Frame => _frame;

    /// <summary>
    /// Drawing goes into this picture until the scope ends; then <see cref="Gpu.Restore"/> gives the window back.
    /// Draw upside down here (<c>projection * RenderTarget.Flip</c>): textures keep their top row first.
    /// </summary>
    internal Scope Begin()
    {
        Gl.BindFramebuffer(Gl.Framebuffer, _frame);
        Gl.Viewport(0, 0, Width, Height);
        return default;
    }

    internal static readonly System.Numerics.Matrix4x4 Flip = System.Numerics.Matrix4x4.CreateScale(1, -1, 1);

    internal readonly ref struct Scope
    {
        public void Dispose() => Gpu.Restore();
    }

    internal void Clear(Color color)
    {
        Gl.ClearColor(color.R, color.G, color.B, color.A);
        Gl.DepthMask(1);
        Gl.Clear(Gl.ColorBit | Gl.DepthBit);
    }

    /// <summary>Red, green, blue and alpha bytes, the top row first.</summary>
    public byte[] ReadPixels()
    {
        var pixels = new byte[Width * Height * 4];
        Gl.BindFramebuffer(Gl.Framebuffer, _frame);
        fixed (byte* data = pixels) Gl.ReadPixels(0, 0, Width, Height, Gl.Rgba, Gl.UnsignedByte, data);
        Gpu.Restore();
        return pixels;
    }

    public override void Dispose()
    {
        if (!Gone && Window.IsOpen)
        {
            var (frame, depth) = (_frame, _depth);
            Gl.DeleteFramebuffers(1, &frame);
            if (depth != 0) Gl.DeleteRenderbuffers(1, &depth);
        }
        base.Dispose();
    }

    private void Build(bool depth)
    {
        uint texture, frame, buffer;
        Gl.GenTextures(1, &texture);
        Gpu.Bind(0, texture);
        Gl.TexImage2D(Gl.Texture2D, 0, Gl.Rgba8, Width, Height, 0, Gl.Rgba, Gl.UnsignedByte, null);
        Gl.TexParameteri(Gl.Texture2D, Gl.MinFilter, Gl.Linear);
        Gl.TexParameteri(Gl.Texture2D, Gl.MagFilter, Gl.Linear);
        Gl.TexParameteri(Gl.Texture2D, Gl.WrapS, Gl.ClampToEdge);
        Gl.TexParameteri(Gl.Texture2D, Gl.WrapT, Gl.ClampToEdge);
        Id = texture;
        Gl.GenFramebuffers(1, &frame);
        _frame = frame;
        Gl.BindFramebuffer(Gl.Framebuffer, frame);
        Gl.FramebufferTexture2D(Gl.Framebuffer, Gl.ColorAttachment, Gl.Texture2D, texture, 0);
        if (depth)
        {
            Gl.GenRenderbuffers(1, &buffer);
            _depth = buffer;
            Gl.BindRenderbuffer(Gl.Renderbuffer, buffer);
            Gl.RenderbufferStorageMultisample(Gl.Renderbuffer, 0, (uint)Gl.DepthComponent24, Width, Height);
            Gl.FramebufferRenderbuffer(Gl.Framebuffer, Gl.DepthAttachment, Gl.Renderbuffer, buffer);
        }
        var complete = Gl.CheckFramebufferStatus(Gl.Framebuffer) == Gl.FramebufferComplete;
        Gpu.Restore();
        if (!complete) throw new InvalidOperationException($"the graphics driver can't draw into a picture of {Width}×{Height} pixels");
    }
}
