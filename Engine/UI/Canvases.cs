/*
 * Collects the enabled canvases and sorts them into two draw lists, one for overlays and one for
 * panels in the world. Begin hooks Arrange and the two draw calls into the frame loop, and
 * canvases come and go through Add and Remove as they are enabled and disabled. Sort rebuilds both
 * draw lists from the full list, so a new canvas is missing from them until the next Sort.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Keeps the list of all canvases, and arranges and sorts them before they are drawn.</summary>
internal static class Canvases
{
    private static readonly List<Canvas> All = [];

    // Both lists are in drawing order.
    private static readonly List<Canvas> OverlaySheets = [];
    private static readonly List<Canvas> PanelSheets = [];

    /// <summary>The overlay canvases that have a mesh of their own, lowest order first.</summary>
    public static IReadOnlyList<Canvas> Overlays => OverlaySheets;

    /// <summary>The canvases in the world, farthest first.</summary>
    public static IReadOnlyList<Canvas> Panels => PanelSheets;

    public static void Begin()
    {
        Pointers.Begin();
        FrameLoop.Add(FramePhase.Layout, Arrange);
        FrameLoop.Add(FramePhase.RenderPanels, CanvasRenderer.DrawPanels);
        FrameLoop.Add(FramePhase.RenderCanvas, CanvasRenderer.DrawOverlays);
    }

    public static void End()
    {
        All.Clear();
        OverlaySheets.Clear();
        PanelSheets.Clear();
        Layouts.Clear();
        TextSprites.Clear();
        CanvasRenderer.End();
    }

    public static void Add(Canvas canvas)
    {
        All.Add(canvas);
    }

    public static void Remove(Canvas canvas)
    {
        All.Remove(canvas);
        // The draw lists may still hold the canvas from the last Sort.
        OverlaySheets.Remove(canvas);
        PanelSheets.Remove(canvas);
    }

    /// <summary>Updates the sizes, positions and orders of all canvases.</summary>
    public static void Arrange()
    {
        for (var i = 0; i < All.Count; i++) All[i].Settle();
        // All canvases settle first, so that resize handlers find them at their new size. Such a
        // handler may enable or disable a canvas, which would make a foreach throw.
        for (var i = 0; i < All.Count; i++) All[i].Get<CanvasScaler>()?.Notice();
        Layouts.Run();
        Sort();
        CanvasRenderer.Refresh();
    }

    public static void Sort()
    {
        OverlaySheets.Clear();
        PanelSheets.Clear();
        for (var i = 0; i < All.Count; i++)
        {
            var canvas = All[i];
            if (!canvas.HasOwnMesh) continue;
            if (canvas.Root.Mode == CanvasMode.Overlay) OverlaySheets.Add(canvas);
            else PanelSheets.Add(canvas);
        }
        OverlaySheets.Sort(static (a, b) => ByOrder(a, b));
        // Panels of different roots compare by their roots, so a nested canvas sorts with its own
        // root. At equal order, a root at depth 9 comes before one at depth 5.
        PanelSheets.Sort(static (a, b) =>
        {
            if (a.Root == b.Root) return ByOrder(a, b);
            var order = a.Root.SortingOrder.CompareTo(b.Root.SortingOrder);
            if (order == 0) order = Depth(b.Root).CompareTo(Depth(a.Root));
            return order != 0 ? order : a.Root.Created.CompareTo(b.Root.Created);
        });
    }

    private static int ByOrder(Canvas a, Canvas b)
    {
        // List.Sort isn't stable, so Created has to decide between equal orders.
        var order = a.SortingOrder.CompareTo(b.SortingOrder);
        return order != 0 ? order : a.Created.CompareTo(b.Created);
    }

    private static float Depth(Canvas canvas) =>
        canvas.Eye is { } camera ? Vector3.Dot(canvas.Transform.Position - camera.Transform.Position, camera.Transform.Forward) : 0;
}
