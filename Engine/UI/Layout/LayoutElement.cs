/*
 * Holds layout sizes for one object and hands them out per axis through Measure. Setters go
 * through Set, which marks the layout dirty on a real change, and switching the component on or
 * off does the same, since its values then start or cease to count.
 */
namespace Engine;

/// <summary>Overrides the size that the object's other layout components ask for. Negative numbers override nothing.</summary>
public sealed class LayoutElement : CanvasComponent, ILayoutElement
{
    /// <summary>If true, layout groups skip this object and don't move it.</summary>
    [Authored]
    public bool Ignore { get; set => Set(ref field, value); }

    [Authored]
    public float MinWidth { get; set => Set(ref field, value); } = -1;

    [Authored]
    public float MinHeight { get; set => Set(ref field, value); } = -1;

    [Authored]
    public float PreferredWidth { get; set => Set(ref field, value); } = -1;

    [Authored]
    public float PreferredHeight { get; set => Set(ref field, value); } = -1;

    [Authored]
    public float FlexibleWidth { get; set => Set(ref field, value); } = -1;

    [Authored]
    public float FlexibleHeight { get; set => Set(ref field, value); } = -1;

    [Authored]
    public int LayoutPriority { get; set => Set(ref field, value); } = 1;

    /// <summary>
    /// Negative values are passed on as they are, so whoever combines the sizes has to skip them.
    /// </summary>
    public LayoutSize Measure(Axis axis) => axis == Axis.Horizontal
        ? new LayoutSize(MinWidth, PreferredWidth, FlexibleWidth)
        : new LayoutSize(MinHeight, PreferredHeight, FlexibleHeight);

    protected internal override void Enabling() => Layouts.MarkDirty(RectTransform);

    protected internal override void Disabling() => Layouts.MarkDirty(RectTransform);

    /// <summary>
    /// While hooks aren't running, the value is only stored; Enabling marks the layout dirty later
    /// anyway. Equal values return early and cause no new layout.
    /// </summary>
    private void Set<T>(ref T field, T value) where T : struct
    {
        if (field.Equals(value)) return;
        field = value;
        if (Hooks.Running) Layouts.MarkDirty(RectTransform);
    }
}
