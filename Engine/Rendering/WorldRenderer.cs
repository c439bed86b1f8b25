using System.Collections.Generic;

namespace Engine;

/// <summary>Draws what the cameras see: first those with a picture of their own, then those of the window.</summary>
internal static class WorldRenderer
{
    private static readonly List<Camera> Cameras = [];

    public static void Start()
    {
        FrameLoop.Add(FramePhase.RenderTargets, static () => RenderAll(true));
        FrameLoop.Add(FramePhase.RenderWorld, static () => RenderAll(false));
    }

    public static void Add(Camera camera) => Cameras.Add(camera);

    public static void Remove(Camera camera) => Cameras.Remove(camera);

    public static void Render(Camera camera)
    {
        if (!Window.IsOpen) return;
        if (camera.Target is { } target)
        {
            using var drawing = target.Begin();
            Draw(camera);
        }
        else
        {
            Draw(camera);
            Gpu.Restore();
        }
    }

    private static void RenderAll(bool intoTargets)
    {
        Cameras.Sort(static (a, b) => a.DrawOrder != b.DrawOrder ? a.DrawOrder.CompareTo(b.DrawOrder) : a.Created.CompareTo(b.Created));
        for (var i = 0; i < Cameras.Count; i++)
            if (Cameras[i].Target is not null == intoTargets) Render(Cameras[i]);
    }

    private static unsafe void Draw(Camera camera)
    {
        var color = camera.Background;
        Gl.DepthMask(1);
        Gl.ClearColor(color.R, color.G, color.B, color.A);
        Gl.Clear(camera.Clear == ClearMode.DepthOnly ? Gl.DepthBit : Gl.DepthBit | Gl.ColorBit);
    }
}
