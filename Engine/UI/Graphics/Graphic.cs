using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>The base class for things drawn on a canvas, such as images, text and particles. An object has at most one.</summary>
public abstract class Graphic : CanvasComponent
{
    /// <summary>A tint that is multiplied with everything drawn.</summary>
    [Authored]
    public virtual Color Color { get; set => Set(ref field, value); } = Color.White;

    /// <summary>Whether pointer events hit this graphic. It doesn't have to be visible for that.</summary>
    [Authored]
    public bool RayTarget { get; set; } = true;

    /// <summary>Draws in greyscale, for example for a locked item.</summary>
    [Authored]
    public bool Grey { get; set => Set(ref field, value); }

    /// <summary>Draws the graphic in its rectangle's own space. It is called only when something on the canvas has changed.</summary>
    protected internal abstract void Draw(CanvasPen pen);

    /// <summary>The bounds of everything that the graphic draws.</summary>
    protected internal virtual Rect Reach => RectTransform.Rect;

    /// <summary>Whether a point of its rectangle can be clicked.</summary>
    protected internal virtual bool IsHit(Vector2 point) => true;

    /// <summary>Stores a new property value and requests a redraw if it changed.</summary>
    protected bool Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return false;
        field = value;
        Redraw();
        return true;
    }

    protected void Redraw()
    {
        if (Hooks.Running) RectTransform.Redraw();
    }

    protected internal override void Enabling()
    {
        RectTransform.Graphic = this;
        RectTransform.Redraw();
    }

    protected internal override void Disabling()
    {
        if (RectTransform.Graphic == this) RectTransform.Graphic = null;
        RectTransform.Redraw();
    }
}
