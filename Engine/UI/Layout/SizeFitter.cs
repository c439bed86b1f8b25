/*
 * Sets its rectangle's width and height to the minimal or preferred size that the components of
 * the same object report. Layouts calls Arrange for each axis after measuring and before the
 * object's groups arrange, so that they divide the fitted size.
 */
namespace Engine;

public enum SizeFit
{
    /// <summary>Leaves the size alone.</summary>
    None = 0,
    Min = 1,
    Preferred = 2,
}

/// <summary>Resizes its rectangle to what its content asks for.</summary>
public sealed class SizeFitter : CanvasComponent, ILayoutController
{
    [Authored]
    public SizeFit Width { get; set => Set(ref field, value); }

    [Authored]
    public SizeFit Height { get; set => Set(ref field, value); }

    bool ILayoutController.SizesItself => true;

    public void Arrange(Axis axis)
    {
        var fit = axis == Axis.Horizontal ? Width : Height;
        if (fit == SizeFit.None) return;
        // If no component asks for a size, this returns the rectangle's own size, so the rectangle
        // doesn't collapse to 0.
        var size = LayoutSizes.Of(RectTransform, axis);
        RectTransform.SetSize(axis, fit == SizeFit.Min ? size.Min : size.Preferred);
    }

    protected internal override void Enabling() => Layouts.MarkDirty(RectTransform);

    /// <summary>
    /// MarkDirty ignores requests during a layout, so a resize reported while Arrange runs doesn't
    /// queue another one.
    /// </summary>
    protected internal override void Resizing() => Layouts.MarkDirty(RectTransform);

    private void Set(ref SizeFit field, SizeFit value)
    {
        if (field == value) return;
        field = value;
        if (Hooks.Running) Layouts.MarkDirty(RectTransform);
    }
}
