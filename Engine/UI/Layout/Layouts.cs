/*
 * Collects rectangles whose layout is out of date and lays out each with everything below it,
 * widths before heights. MarkDirty climbs to the topmost controlled rectangle and queues it in
 * Due. Run empties the queue, and Settle does so early for one branch. Both go through
 * ForceRebuild, which measures from the leaves up and arranges from the root down, while
 * _arranging makes MarkDirty ignore requests.
 */
using System.Collections.Generic;

namespace Engine;

/// <summary>Runs the layout of what has changed, once per frame or immediately on request. Disabled layout components do nothing.</summary>
public static class Layouts
{
    private static readonly List<RectTransform> Due = [];
    private static bool _arranging;

    /// <summary>Lays out the rectangle and everything below it immediately, even if it is inactive.</summary>
    public static void ForceRebuild(RectTransform rect)
    {
        // A nested rebuild restores the outer value, so MarkDirty stays shut until the outermost
        // one ends. Without the finally block, an exception would leave it shut for good.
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

    /// <summary>Requests a layout of the rectangle, and of the groups that contain it, before the frame is drawn.</summary>
    public static void MarkDirty(RectTransform rect)
    {
        if (_arranging || !rect.Object.ActiveInHierarchy) return;
        // The rectangle itself may lack a controller, but a parent without one ends the climb. If
        // C is plain and its parents B and A both have one, A is queued.
        var top = Controls(rect) ? rect : null;
        for (var at = rect.ParentRect; at is not null && Controls(at); at = at.ParentRect) top = at;
        if (top is not null && !Due.Contains(top)) Due.Add(top);
    }

    /// <summary>Runs the pending layouts of the rectangle and its parents immediately.</summary>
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
        // Entries that have died or become inactive are skipped and then dropped with the rest,
        // not kept for a later frame.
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
        // Children go first, since a group's Remeasure reads the sizes that the groups below it
        // have cached.
        for (var i = 0; i < children.Count; i++)
            if (children[i] is RectTransform { Object.ActiveSelf: true } child) Measure(child, axis);
        var components = rect.Object.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is LayoutGroup { Enabled: true } group) group.Remeasure(axis);
    }

    private static void Arrange(RectTransform rect, Axis axis)
    {
        // Components that size themselves go first, so that a group on the same object divides the
        // new size. Children follow once this rectangle has placed them.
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
