using System;
using System.Numerics;

namespace Engine;

/// <summary>A picture that is drawn into instead of the window: colour, alpha and, if wanted, depth. Its top row comes first.</summary>
public sealed unsafe class RenderTarget : Texture
{
    /// <summary>Textures keep their top row first, so what is drawn into a target must be upside down: <c>projection * Flip</c>.</summary>
    internal static readonly Matrix4x4 Flip = Matrix4x4.CreateScale(1, -1, 1);

    private readonly bool _hasDepth;
    private uint _frame;
    private uint _smoothFrame;
    private uint _color;
    private uint _depth;

    /// <summary>A size below one pixel counts as one. More than one sample for each pixel smooths its edges.</summary>
    public RenderTarget(int width, int height, bool depth = true, int samples = 0) : base(0, Math.Max(width, 1), Math.Max(height, 1))
    {
        (_hasDepth, Samples) = (depth, samples);
        if (Window.IsOpen) Build();
    }

    internal int Samples { get; }

    /// <summary>Gives memory to a target that is older than the window. It also calls <see cref="Gpu.Restore"/> then.</summary>
    internal void Prepare()
    {
        if (_frame == 0) Build();
    }

    /// <summary>Drawing goes into this picture until the scope ends, which also calls <see cref="Gpu.Restore"/>.</summary>
    /// <param name="last">Off while more is to be drawn into it: <see cref="Resolve"/> then finishes the picture.</param>
    internal Scope Begin(bool last = true)
    {
        Gl.BindFramebuffer(Gl.Framebuffer, _smoothFrame != 0 ? _smoothFrame : _frame);
        Gl.Viewport(0, 0, Width, Height);
        return new Scope(last ? this : null);
    }

    internal readonly ref struct Scope(RenderTarget? target)
    {
        public void Dispose()
        {
            target?.Resolve();
            Gpu.Restore();
        }
    }

    /// <summary>Within the scope.</summary>
    internal static void Clear(Color color)
    {
        Gl.ClearColor(color.R, color.G, color.B, color.A);
        Gl.DepthMask(1);
        Gl.Clear(Gl.ColorBit | Gl.DepthBit | Gl.StencilBit);
    }

    /// <summary>Covers the window with the picture, stretched if need be.</summary>
    internal void Present()
    {
        Gl.BindFramebuffer(Gl.ReadFramebuffer, _frame);
        Gl.BindFramebuffer(Gl.DrawFramebuffer, 0);
        Gl.BlitFramebuffer(0, 0, Width, Height, 0, Window.Height, Window.Width, 0, Gl.ColorBit, (uint)(Window.Width == Width ? Gl.Nearest : Gl.Linear));
        Gpu.Restore();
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
            var frames = stackalloc uint[] { _frame, _smoothFrame };
            var buffers = stackalloc uint[] { _color, _depth };
            Gl.DeleteFramebuffers(2, frames);
            Gl.DeleteRenderbuffers(2, buffers);
        }
        base.Dispose();
    }

    /// <summary>Blends the samples of each pixel into one.</summary>
    internal void Resolve()
    {
        if (_smoothFrame == 0) return;
        Gl.BindFramebuffer(Gl.ReadFramebuffer, _smoothFrame);
        Gl.BindFramebuffer(Gl.DrawFramebuffer, _frame);
        Gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, Width, Height, Gl.ColorBit, (uint)Gl.Nearest);
    }

    private void Build()
    {
        uint texture, frame;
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
        int most;
        Gl.GetIntegerv(Gl.MaxSamples, &most);
        var samples = Math.Min(Samples, most);
        var complete = true;
        if (samples > 1)
        {
            complete = IsComplete();
            Gl.GenFramebuffers(1, &frame);
            _smoothFrame = frame;
            Gl.BindFramebuffer(Gl.Framebuffer, frame);
            _color = AddBuffer(Gl.Rgba8, Gl.ColorAttachment, samples);
        }
        if (_hasDepth) _depth = AddBuffer(Gl.Depth24Stencil8, Gl.DepthStencilAttachment, samples > 1 ? samples : 0);
        complete &= IsComplete();
        Gpu.Restore();
        if (!complete) throw new WindowException($"the graphics driver can't draw into a picture of {Width}×{Height} pixels");
        // Graphics memory comes with whatever it held before.
        using var _ = Begin();
        Clear(default);
    }

    private uint AddBuffer(int format, uint place, int samples)
    {
        uint buffer;
        Gl.GenRenderbuffers(1, &buffer);
        Gl.BindRenderbuffer(Gl.Renderbuffer, buffer);
        Gl.RenderbufferStorageMultisample(Gl.Renderbuffer, samples, (uint)format, Width, Height);
        Gl.FramebufferRenderbuffer(Gl.Framebuffer, place, Gl.Renderbuffer, buffer);
        return buffer;
    }

    private static bool IsComplete() => Gl.CheckFramebufferStatus(Gl.Framebuffer) == Gl.FramebufferComplete;
}
