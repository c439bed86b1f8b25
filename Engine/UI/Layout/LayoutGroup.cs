using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>The base class for layouts that position their children. It skips children that are inactive or ask to be ignored.</summary>
public abstract class LayoutGroup : CanvasComponent, ILayoutElement, ILayoutController
{
    private LayoutSize _width;
    private LayoutSize _height;

    [Authored]
    public Edges Padding { get; set => Set(ref field, value); }

    /// <summary>How the children are aligned when there is spare room.</summary>
    [Authored]
    public Alignment Alignment { get; set => Set(ref field, value); }

    protected List<RectTransform> Placed { get; } = [];

    public LayoutSize Measure(Axis axis) => axis == Axis.Horizontal ? _width : _height;

    public abstract void Arrange(Axis axis);

    internal void Remeasure(Axis axis)
    {
        Placed.Clear();
        var children = RectTransform.Children;
        for (var i = 0; i < children.Count; i++)
            if (children[i] is RectTransform { Object.ActiveSelf: true } child && child.Object.Get<LayoutElement>() is not { Enabled: true, Ignore: true })
                Placed.Add(child);
        if (axis == Axis.Horizontal) _width = MeasureChildren(axis);
        else _height = MeasureChildren(axis);
    }

    /// <summary>Returns the total size that the children need, including padding.</summary>
    protected abstract LayoutSize MeasureChildren(Axis axis);

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        MarkDirty();
    }

    /// <summary>Positions a child along one axis, measured from the left or the top.</summary>
    protected void Put(RectTransform child, Axis axis, float start, float? size)
    {
        if (size is { } given) child.GiveSize(axis, given);
        var inside = child.Rect;
        var own = RectTransform.Rect;
        var place = child.LocalPosition;
        // The child's scale changes what it covers, but not its share of the room.
        if (axis == Axis.Horizontal) place.X = own.X + start - inside.X;
        else place.Y = own.Max.Y - start - inside.Max.Y;
        child.LocalPosition = place;
    }

    protected void MarkDirty()
    {
        if (Hooks.Running) Layouts.MarkDirty(RectTransform);
    }

    protected static float Along(Vector2 value, Axis axis) => axis == Axis.Horizontal ? value.X : value.Y;

    protected internal override void Enabling() => MarkDirty();

    protected internal override void Disabling() => Layouts.MarkDirty(RectTransform);

    protected internal override void Resizing() => MarkDirty();

    protected internal override void ChildrenChanging() => MarkDirty();
}
