using System;
using System.Numerics;

namespace Engine;

/// <summary>The position of the content in the viewport, and its limits.</summary>
public partial class ScrollView
{
    /// <summary>The content's rectangle in the view's own space, at least as large as the view.</summary>
    private Rect ContentBounds
    {
        get
        {
            if (Content is null) return default;
            var bounds = Content.Parent == View ? Content.Rect.Transform(Content.ToParent) : PlaceInView(Content);
            var missing = Vector2.Max(View.Size - bounds.Size, Vector2.Zero);
            return new Rect(bounds.Min - missing * Content.Pivot, bounds.Size + missing);
        }
    }

    /// <summary>How far the content would have to move back after a movement, so that no gap shows at the edge.</summary>
    protected Vector2 Overshoot(Vector2 move)
    {
        if (Limit == ScrollLimit.Unrestricted) return Vector2.Zero;
        var (view, content) = (View.Rect, ContentBounds);
        return new Vector2(
            Horizontal ? Gap(view.X, view.Max.X, content.X + move.X, content.Max.X + move.X, false) : 0,
            Vertical ? Gap(view.Y, view.Max.Y, content.Y + move.Y, content.Max.Y + move.Y, true) : 0);
    }

    private Rect PlaceInView(RectTransform item)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        item.GetCorners(corners);
        Vector3 a = View.ToLocalPoint(corners[0]), b = View.ToLocalPoint(corners[2]);
        return Rect.Between(new Vector2(MathF.Min(a.X, b.X), MathF.Min(a.Y, b.Y)), new Vector2(MathF.Max(a.X, b.X), MathF.Max(a.Y, b.Y)));
    }

    /// <summary>Content that is smaller than the view is aligned to the left or to the top.</summary>
    private static float Gap(float viewMin, float viewMax, float min, float max, bool fromTop)
    {
        var (low, high) = (viewMin - min, viewMax - max);
        if (MathF.Abs(low) < 0.01f) low = 0;
        if (MathF.Abs(high) < 0.01f) high = 0;
        if (fromTop) return high > 0 ? high : MathF.Min(low, 0);
        return low < 0 ? low : MathF.Max(high, 0);
    }

    private float GetNormalized(Axis axis)
    {
        var (view, content) = (View.Rect, ContentBounds);
        var horizontal = axis == Axis.Horizontal;
        var before = horizontal ? view.X - content.X : view.Y - content.Y;
        var hidden = horizontal ? content.Width - view.Width : content.Height - view.Height;
        return hidden > 0.01f ? before / hidden : before > 0 ? 1 : 0;
    }

    private void SetNormalized(Axis axis, float value)
    {
        if (Content is null) return;
        // The content may still wait for its layout.
        Layouts.Settle(Content);
        var (view, content) = (View.Rect, ContentBounds);
        var horizontal = axis == Axis.Horizontal;
        var hidden = horizontal ? content.Width - view.Width : content.Height - view.Height;
        var move = horizontal ? view.X - value * hidden - content.X : view.Y - value * hidden - content.Y;
        if (MathF.Abs(move) < 0.01f) return;
        Content.AnchoredPosition += horizontal ? new Vector2(move, 0) : new Vector2(0, move);
        if (horizontal) _velocity.X = 0;
        else _velocity.Y = 0;
    }
}
