using System.Collections.Generic;
using Engine;

namespace Corvane.Utility;

/// <summary>Lays out rows and grids that stay switched off: once after each change, and never in between.</summary>
public static class LayoutGroupExt
{
    public static void Rebuild(this CanvasComponent layout) => Rebuild([layout]);

    /// <summary>All are on while each is laid out, so that they see each other's sizes.</summary>
    public static void Rebuild(this IReadOnlyCollection<CanvasComponent> layouts)
    {
        foreach (var layout in layouts) layout.Enabled = true;
        foreach (var layout in layouts) Layouts.ForceRebuild(layout.RectTransform);
        foreach (var layout in layouts) layout.Enabled = false;
    }
}
