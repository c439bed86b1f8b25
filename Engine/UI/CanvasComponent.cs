namespace Engine;

/// <summary>The base class for components on a canvas that use their rectangle. The object must have a RectTransform.</summary>
public abstract class CanvasComponent : Component
{
    private RectTransform? _rect;

    public RectTransform RectTransform => _rect ??= (RectTransform)Transform;

    /// <summary>The canvas that the object is drawn on, or null.</summary>
    public Canvas? Canvas => Object.GetInParents<Canvas>();

    /// <summary>Called when the rectangle's size or pivot changes.</summary>
    protected internal virtual void Resizing() { }

    /// <summary>Called when the object gets another parent.</summary>
    protected internal virtual void Reparenting() { }

    /// <summary>Called when a child is added, removed or reordered.</summary>
    protected internal virtual void ChildrenChanging() { }
}
