using System.Collections.Generic;

namespace Engine;

/// <summary>
/// Lays out what changed, once per frame or at once when asked. A layout component that is switched off is never run
/// and moves nothing.
/// </summary>
public static class Layouts
{
    private static readonly List<RectTransform> Due = [];
    private static bool _arranging;

    /// <summary>Arranges the rectangle and all below it, inside the call, also while it isn't shown yet.</summary>
    public static void ForceRebuild(RectTransform rect)
    {
        var outer = _arranging;
        _arranging = true;
        try
        {
            Measure(rect, Axis.Horizontal);
            Arrange(rect, Axis.Horizontal);
            Measure(rect, Axis.Vertical);
            Arrange(rect, Axis.Vertical);
        }
        finally
        {
            _arranging = outer;
        }
    }

    /// <summary>Has the rectangle, and whatever arranges it from above, laid out before the frame is drawn.</summary>
    public static void MarkDirty(RectTransform rect)
    {
        if (_arranging || !rect.Object.ActiveInHierarchy) return;
        var top = Controls(rect) ? rect : null;
        for (var at = rect.ParentRect; at is not null && Controls(at); at = at.ParentRect) top = at;
        if (top is not null && !Due.Contains(top)) Due.Add(top);
    }

    /// <summary>Lays out at once what waits for it at or above the rectangle.</summary>
    public static void Settle(RectTransform rect)
    {
        for (var i = Due.Count - 1; i >= 0; i--)
        {
            var due = Due[i];
            for (var at = rect; at is not null; at = at.ParentRect)
            {
                if (at != due) continue;
                Due.RemoveAt(i);
                ForceRebuild(due);
                break;
            }
        }
    }

    internal static void Run()
    {
        for (var i = 0; i < Due.Count; i++)
            if (Due[i].IsAlive() && Due[i].Object.ActiveInHierarchy) Guard.Run(Due[i], ForceRebuild);
        Due.Clear();
    }

    internal static void Clear() => Due.Clear();

    private static bool Controls(RectTransform rect)
    {
        var components = rect.Object.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is ILayoutController && components[i].Enabled) return true;
        return false;
    }

    private static void Measure(RectTransform rect, Axis axis)
    {
        var children = rect.Children;
        for (var i = 0; i < children.Count; i++)
            if (children[i] is RectTransform { Object.ActiveSelf: true } child) Measure(child, axis);
        var components = rect.Object.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is LayoutGroup { Enabled: true } group) group.Remeasure(axis);
    }

    private static void Arrange(RectTransform rect, Axis axis)
    {
        Arrange(rect, axis, true);
        Arrange(rect, axis, false);
        var children = rect.Children;
        for (var i = 0; i < children.Count; i++)
            if (children[i] is RectTransform { Object.ActiveSelf: true } child) Arrange(child, axis);
    }

    private static void Arrange(RectTransform rect, Axis axis, bool itself)
    {
        var components = rect.Object.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is ILayoutController controller && components[i].Enabled && controller.SizesItself == itself) controller.Arrange(axis);
    }
}
