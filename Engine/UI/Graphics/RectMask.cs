using System.Numerics;

namespace Engine;

/// <summary>
/// Clips everything below to its rectangle, both for drawing and for pointer events. If it is rotated, it clips to its
/// bounding box.
/// </summary>
public sealed class RectMask : CanvasComponent
{
    private Vector4 _padding;

    /// <summary>Moves the edges inwards: left, bottom, right, top.</summary>
    [Authored]
    public Vector4 Padding
    {
        get => _padding;
        set
        {
            if (_padding == value) return;
            _padding = value;
            RectTransform.Redraw();
        }
    }

    /// <summary>The visible area in its own space.</summary>
    internal Rect Opening
    {
        get
        {
            var rect = RectTransform.Rect;
            return Rect.Between(rect.Min + new Vector2(_padding.X, _padding.Y), rect.Max - new Vector2(_padding.Z, _padding.W));
        }
    }

    protected internal override void Enabling()
    {
        RectTransform.Mask = this;
        RectTransform.Redraw();
    }

    protected internal override void Disabling()
    {
        RectTransform.Mask = null;
        RectTransform.Redraw();
    }
}
