/*
 * Adds up the children's sizes along Way, takes the largest across it, and then hands out the room
 * that the group really got. LayoutGroup.Remeasure fills Placed and caches the result of
 * MeasureChildren, and Arrange relies on both, so it must come after it for the same axis. SizeOf
 * decides what each child asks for in both steps, and PutWithin places it.
 */
using System;

namespace Engine;

/// <summary>Arranges children in a line. Those that ask for a size get it, and the others keep their own.</summary>
public abstract class LineLayout : LayoutGroup
{
    [Authored]
    public float Spacing { get; set => Set(ref field, value); }

    /// <summary>If true, spare room is divided among all children.</summary>
    [Authored]
    public bool ExpandWidth { get; set => Set(ref field, value); }

    [Authored]
    public bool ExpandHeight { get; set => Set(ref field, value); }

    /// <summary>If false, the children's widths aren't changed.</summary>
    [Authored]
    public bool ControlWidth { get; set => Set(ref field, value); } = true;

    [Authored]
    public bool ControlHeight { get; set => Set(ref field, value); } = true;

    /// <summary>
    /// This is read anew in each pass, so a subclass may change its answer, but it must then mark
    /// the layout dirty, as SideBySideLayout does.
    /// </summary>
    protected abstract Axis Way { get; }

    public override void Arrange(Axis axis)
    {
        if (axis == Way) ArrangeAlong(axis);
        else ArrangeAcross(axis);
    }

    protected override LayoutSize MeasureChildren(Axis axis)
    {
        var padding = Along(Padding.Sum, axis);
        var (min, preferred, flexible) = (0f, 0f, 0f);
        foreach (var child in Placed)
        {
            var size = SizeOf(child, axis);
            if (axis != Way)
            {
                min = Math.Max(min, size.Min);
                preferred = Math.Max(preferred, size.Preferred);
                flexible = Math.Max(flexible, size.Flexible);
                continue;
            }
            min += size.Min + Spacing;
            preferred += size.Preferred + Spacing;
            flexible += size.Flexible;
        }
        // Each child added a gap, so one is taken off again: three children of 100 with a spacing
        // of 10 give 330 - 10 = 320. Without children only the padding remains.
        if (axis == Way && Placed.Count > 0) (min, preferred) = (min - Spacing, preferred - Spacing);
        return new LayoutSize(min + padding, preferred + padding, flexible);
    }

    private void ArrangeAlong(Axis axis)
    {
        var total = Measure(axis);
        var room = Along(RectTransform.Size, axis);
        // If there is too little room, all children shrink by the same part of the way from preferred to minimal size.
        var ease = total.Preferred > total.Min ? Math.Clamp((room - total.Min) / (total.Preferred - total.Min), 0, 1) : 1;
        var rest = Math.Max(room - total.Preferred, 0);
        // Flexible sizes are weights: 100 left over for weights 1 and 3 makes a share of 25, so
        // the children grow by 25 and 75. Without weights, the alignment moves the whole line
        // instead.
        var share = total.Flexible > 0 ? rest / total.Flexible : 0;
        var at = axis == Axis.Horizontal ? Padding.Left : Padding.Top;
        if (total.Flexible <= 0) at += rest * StartPart(axis);
        foreach (var child in Placed)
        {
            var size = SizeOf(child, axis);
            // If the group needs 100, prefers 200 and has 150, ease is 0.5, and a child between 20
            // and 60 gets 40.
            var length = size.Min + (size.Preferred - size.Min) * ease + size.Flexible * share;
            PutWithin(child, axis, at, length);
            at += length + Spacing;
        }
    }

    private void ArrangeAcross(Axis axis)
    {
        var room = Along(RectTransform.Size - Padding.Sum, axis);
        var start = axis == Axis.Horizontal ? Padding.Left : Padding.Top;
        foreach (var child in Placed)
        {
            // When expanding, a child that asks for nothing gets a minimum of 0 instead of its own
            // size, so it can also shrink to the room.
            var size = SizeOf(child, axis, Expands(axis));
            // Math.Clamp throws if its limits are reversed, so SizeOf must never return a
            // preferred size below the minimum.
            var length = size.Flexible > 0 ? Math.Max(room, size.Min) : Math.Clamp(room, size.Min, size.Preferred);
            PutWithin(child, axis, start + (room - length) * StartPart(axis), length);
        }
    }

    /// <summary>Positions a child that keeps its size within its share of the room.</summary>
    private void PutWithin(RectTransform child, Axis axis, float start, float length)
    {
        if (Controls(axis)) Put(child, axis, start, length);
        else Put(child, axis, start + (length - Along(child.Size, axis)) * StartPart(axis), null);
    }

    private LayoutSize SizeOf(RectTransform child, Axis axis, bool stretched = false)
    {
        var own = Along(child.Size, axis);
        // A child whose size isn't controlled counts as rigid. Expanding still gives it a weight
        // of at least 1, but that widens only its slot, in which PutWithin aligns it.
        var size = Controls(axis) ? LayoutSizes.Of(child, axis, stretched) : new LayoutSize(own, own, 0);
        return Expands(axis) ? size with { Flexible = Math.Max(size.Flexible, 1) } : size;
    }

    private bool Expands(Axis axis) => axis == Axis.Horizontal ? ExpandWidth : ExpandHeight;

    private bool Controls(Axis axis) => axis == Axis.Horizontal ? ControlWidth : ControlHeight;

    private float StartPart(Axis axis)
    {
        var part = Alignment.Part();
        // Put measures downwards from the top, so the vertical part is turned round: a Y of 1
        // gives 0 and leaves the children at the top.
        return axis == Axis.Horizontal ? part.X : 1 - part.Y;
    }
}

/// <summary>Arranges children from left to right.</summary>
public sealed class HorizontalLayout : LineLayout
{
    protected override Axis Way => Axis.Horizontal;
}

/// <summary>Arranges children from top to bottom.</summary>
public sealed class VerticalLayout : LineLayout
{
    protected override Axis Way => Axis.Vertical;
}
