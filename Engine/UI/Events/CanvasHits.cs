using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>A graphic that was found under a point of the window.</summary>
public readonly record struct CanvasHit(Graphic Graphic, Canvas Canvas)
{
    public SceneObject Object => Graphic.Object;
}

internal enum HitSearch
{
    All,
    First,

    /// <summary>The first that a key would press at this point, see <see cref="CanvasGroup.TakesKeys"/>.</summary>
    FirstForKeys,
}

/// <summary>Finds the graphics under a point of the window.</summary>
internal static class CanvasHits
{
    /// <summary>Adds the graphics under a pixel to the list, topmost first. It skips canvases without a raycaster.</summary>
    public static void Find(Vector2 pixel, List<CanvasHit> hits, HitSearch search)
    {
        Find(Canvases.Overlays, pixel, hits, search);
        if (search is HitSearch.All || hits.Count == 0) Find(Canvases.Panels, pixel, hits, search);
    }

    /// <summary>Returns what a key would press at a pixel if there were nothing but this rectangle and what lies in it, or null.</summary>
    public static CanvasHit? FindBelow(RectTransform top, Vector2 pixel)
    {
        if (top.Object.GetInParents<Canvas>() is not { } canvas || !top.TryFromScreen(pixel, out var point)) return null;
        var hits = new List<CanvasHit>();
        Visit(top, canvas, point, blocked: false, hits, HitSearch.FirstForKeys);
        return hits.Count > 0 ? hits[0] : null;
    }

    private static void Find(IReadOnlyList<Canvas> sheets, Vector2 pixel, List<CanvasHit> hits, HitSearch search)
    {
        for (var i = sheets.Count - 1; i >= 0; i--)
        {
            var canvas = sheets[i];
            if (!canvas.ActiveAndEnabled || canvas.Get<CanvasRaycaster>() is not { Enabled: true }) continue;
            if (canvas.Root.Mode == CanvasMode.World && !IsSeenWherePressed(canvas)) continue;
            if (!canvas.RectTransform.TryFromScreen(pixel, out var point)) continue;
            if (canvas is { IsRoot: true, Mode: CanvasMode.Overlay } && !canvas.RectTransform.Rect.Contains(point)) continue;
            Visit(canvas.RectTransform, canvas, point, IsShutOff(canvas), hits, search);
            if (search is not HitSearch.All && hits.Count > 0) return;
        }
    }

    /// <summary>Goes against the drawing order: the last child first, and the object itself last.</summary>
    private static void Visit(RectTransform node, Canvas canvas, Vector2 point, bool blocked, List<CanvasHit> hits, HitSearch search)
    {
        if (node.Group is { } group)
        {
            var open = group.BlocksRays || (group.TakesKeys && search is HitSearch.FirstForKeys);
            blocked = !open || (blocked && !group.IgnoreParentGroups);
        }
        if (node.Mask is not { } mask || mask.Opening.Contains(point))
        {
            var children = node.Children;
            for (var i = children.Count - 1; i >= 0; i--)
            {
                if (children[i] is not RectTransform { Object.ActiveSelf: true, Canvas: not { HasOwnMesh: true } } child) continue;
                if (!Matrix3x2.Invert(child.ToParent, out var inverse)) continue;
                var inside = Vector2.Transform(point, inverse);
                if (!child.MayReach(inside)) continue;
                Visit(child, canvas, inside, blocked, hits, search);
                if (search is not HitSearch.All && hits.Count > 0) return;
            }
        }
        if (!blocked && node.Graphic is { RayTarget: true } graphic && node.Rect.Contains(point) && graphic.IsHit(point))
            hits.Add(new CanvasHit(graphic, canvas));
    }

    private static bool IsSeenWherePressed(Canvas panel) => panel.Root.WorldCamera is { ActiveAndEnabled: true } camera && panel.IsShownBy(camera);

    /// <summary>Returns true if a canvas group above a separately drawn canvas blocks its pointer events.</summary>
    private static bool IsShutOff(Canvas canvas)
    {
        for (var at = canvas.RectTransform.ParentRect; at is not null; at = at.ParentRect)
        {
            if (at.Group is not { } group) continue;
            if (!group.BlocksRays) return true;
            if (group.IgnoreParentGroups) return false;
        }
        return false;
    }
}
