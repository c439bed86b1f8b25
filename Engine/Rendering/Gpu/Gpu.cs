using System.Numerics;

namespace Engine;

internal enum BlendMode
{
    Opaque,
    Alpha,

    /// <summary>For colours that are already multiplied by their alpha, as drawn art and render targets are.</summary>
    Premultiplied,

    Add,
}

internal enum DepthMode
{
    Off,
    Test,
    TestAndWrite,
}

/// <summary>The state of the graphics card that drawing shares.</summary>
internal static unsafe class Gpu
{
    /// <summary>The draw calls since the start of the frame.</summary>
    public static int DrawCalls { get; set; }

    public static void SetState(BlendMode blend, DepthMode depth, bool cull)
    {
        SetBlend(blend);
        if (depth == DepthMode.Off) Gl.Disable(Gl.DepthTest);
        else Gl.Enable(Gl.DepthTest);
        Gl.DepthMask(depth == DepthMode.TestAndWrite ? (byte)1 : (byte)0);
        SetCulling(cull);
    }

    /// <summary>Whether surfaces are left out that face away.</summary>
    public static void SetCulling(bool cull)
    {
        if (cull) Gl.Enable(Gl.CullFaceSwitch);
        else Gl.Disable(Gl.CullFaceSwitch);
    }

    public static void SetBlend(BlendMode blend)
    {
        if (blend == BlendMode.Opaque)
        {
            Gl.Disable(Gl.Blend);
            return;
        }
        Gl.Enable(Gl.Blend);
        Gl.BlendFuncSeparate(blend == BlendMode.Premultiplied ? Gl.One : Gl.SourceAlpha,
            blend == BlendMode.Add ? Gl.One : Gl.OneMinusSourceAlpha, Gl.One, Gl.OneMinusSourceAlpha);
    }

    /// <summary>Off for what shall leave only its depth.</summary>
    public static void SetColors(bool written)
    {
        var mask = written ? (byte)1 : (byte)0;
        Gl.ColorMask(mask, mask, mask, mask);
    }

    public static void Bind(int slot, uint texture)
    {
        Gl.ActiveTexture(Gl.Texture0 + (uint)slot);
        Gl.BindTexture(Gl.Texture2D, texture);
    }

    /// <summary>
    /// Everything that world and targets disturb, as the canvas expects it: the window's whole picture, blending by
    /// alpha, no depth, no culling, no program, texture slot 0.
    /// </summary>
    public static void Restore()
    {
        Gl.BindFramebuffer(Gl.Framebuffer, 0);
        Gl.Viewport(0, 0, Window.Width, Window.Height);
        SetState(BlendMode.Alpha, DepthMode.Off, false);
        Gl.DepthMask(1);
        Gl.DepthFunc(Gl.LessOrEqual);
        SetColors(true);
        Gl.Disable(Gl.ScissorTest);
        Gl.Disable(Gl.StencilTest);
        Gl.Disable(Gl.PolygonOffsetFill);
        Gl.FrontFace(Gl.CounterClockwise);
        Gl.BindVertexArray(0);
        Gl.UseProgram(0);
        Bind(0, 0);
    }

    /// <summary>Ends the game when the card is gone or full: nothing that is drawn could be trusted.</summary>
    public static void Check()
    {
        var error = Gl.GetError();
        if (error == Gl.ContextLost) throw new WindowException("the graphics card was lost", "start the game again");
        if (error == Gl.OutOfMemory) throw new WindowException("the graphics card ran out of memory", "close other programs and start the game again");
    }

    /// <summary>Pixels to the card's own space: x to the right, y up from the lower left corner.</summary>
    public static Matrix4x4 FromPixels(float width, float height) =>
        new(2 / width, 0, 0, 0, 0, 2 / height, 0, 0, 0, 0, 1, 0, -1, -1, 0, 1);
}
