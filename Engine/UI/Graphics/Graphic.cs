using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Something drawn on a canvas: an image, a text, particles. One object carries one at most.</summary>
public abstract class Graphic : CanvasComponent
{
    /// <summary>Multiplies what is drawn.</summary>
    [Authored]
    public virtual Color Color { get; set => Set(ref field, value); } = Color.White;

    /// <summary>Whether presses find it. It need not draw anything for that.</summary>
    [Authored]
    public bool RayTarget { get; set; } = true;

    /// <summary>Shows grey instead of colours, such as a locked item.</summary>
    [Authored]
    public bool Grey { get; set => Set(ref field, value); }

    /// <summary>Draws in the space of its rectangle. Called only when something on the canvas changed.</summary>
    protected internal abstract void Draw(CanvasPen pen);

    /// <summary>Around everything that it draws.</summary>
    protected internal virtual Rect Reach => RectTransform.Rect;

    /// <summary>Whether a press at a point of its rectangle counts.</summary>
    protected internal virtual bool IsHit(Vector2 point) => true;

    /// <summary>For setters: stores a new value and has it drawn.</summary>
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
