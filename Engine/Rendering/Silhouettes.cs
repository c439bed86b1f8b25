namespace Engine;

/// <summary>Things on one chosen layer show as a flat shape where the scenery hides them.</summary>
public static class Silhouettes
{
    /// <summary>-1 for none.</summary>
    public static int Layer { get; set; } = -1;

    public static Color Color { get; set; } = new(0.20f, 0.45f, 0.95f, 0.55f);

    internal static LayerMask LayersOf(Camera camera) =>
        Layer >= 0 && camera.Kind == CameraKind.Game ? camera.CullingMask & LayerMask.Of(Layer) : LayerMask.None;

    /// <summary>What is drawn now hides nobody, such as the wires of a fence.</summary>
    internal static void BeginFences() => MarkWhere(Gl.Always);

    /// <summary>Draws only behind what is there, and each pixel once, however many limbs lie over each other.</summary>
    internal static unsafe void Begin()
    {
        Gpu.SetState(BlendMode.Alpha, DepthMode.Test, true);
        Gl.DepthFunc(Gl.Greater);
        MarkWhere(Gl.NotEqual);
    }

    internal static unsafe void End()
    {
        Gl.DepthFunc(Gl.LessOrEqual);
        Gl.Disable(Gl.StencilTest);
    }

    /// <summary>No silhouette is drawn over a pixel that is marked.</summary>
    private static unsafe void MarkWhere(uint condition)
    {
        Gl.Enable(Gl.StencilTest);
        Gl.StencilFunc(condition, 1, 0xFF);
        Gl.StencilOp(Gl.Keep, Gl.Keep, Gl.Replace);
    }
}
