namespace Engine;

/// <summary>The base of whatever lives on a canvas and cares for its rectangle. Its object must be a rect.</summary>
public abstract class CanvasComponent : Component
{
    private RectTransform? _rect;

    public RectTransform RectTransform => _rect ??= (RectTransform)Transform;

    /// <summary>The canvas it is drawn on, or none.</summary>
    public Canvas? Canvas => Object.GetInParents<Canvas>();

    /// <summary>The rectangle has a new size or pivot.</summary>
    protected internal virtual void Resizing() { }

    /// <summary>The object hangs below something else now.</summary>
    protected internal virtual void Reparenting() { }

    /// <summary>A child came, went or changed its place in the row.</summary>
    protected internal virtual void ChildrenChanging() { }
}
