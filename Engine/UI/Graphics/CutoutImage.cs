using System;
using System.Numerics;

namespace Engine;

/// <summary>Fills its rectangle except for a hole. What is behind the hole stays visible and receives pointer events.</summary>
public sealed class CutoutImage : Graphic
{
    /// <summary>The hole has the place of this rectangle. There is no hole while its object is inactive.</summary>
    [Authored]
    public RectTransform? Hole { get; set => Set(ref field, value); }

    /// <summary>The shape of the hole: nothing is drawn where this sprite is solid. If it is null, the hole is a rectangle.</summary>
    [Authored]
    public Sprite? Shape { get; set => Set(ref field, value); }

    protected internal override void Draw(CanvasPen pen)
    {
        var rect = RectTransform.Rect;
        if (HoleRect is not { IsEmpty: false } hole)
        {
            pen.Fill(rect, Color);
            return;
        }
        var (min, max) = (hole.Min, hole.Max);
        pen.Fill(Rect.Between(rect.Min, new Vector2(rect.Max.X, min.Y)), Color);
        pen.Fill(Rect.Between(new Vector2(rect.X, max.Y), rect.Max), Color);
        pen.Fill(Rect.Between(new Vector2(rect.X, min.Y), new Vector2(min.X, max.Y)), Color);
        pen.Fill(Rect.Between(new Vector2(max.X, min.Y), new Vector2(rect.Max.X, max.Y)), Color);
        if (Shape is not { } shape) return;
        var picture = shape.Draw(hole.Width * pen.Density, hole.Height * pen.Density);
        pen.Draw(picture.Texture, min, new Vector2(min.X, max.Y), max, new Vector2(max.X, min.Y), picture.Uv, Color, new Ink(InkKind.Hole));
    }

    protected internal override bool IsHit(Vector2 point) => HoleRect?.Contains(point) != true;

    /// <summary>The hole in the graphic's own space, clipped to its rectangle.</summary>
    private Rect? HoleRect
    {
        get
        {
            if (!Hole.IsAlive() || !Hole.Object.ActiveInHierarchy) return null;
            Span<Vector3> corners = stackalloc Vector3[4];
            Hole.GetCorners(corners);
            var low = RectTransform.ToLocalPoint(corners[0]);
            var high = RectTransform.ToLocalPoint(corners[2]);
            return Rect.Between(new Vector2(low.X, low.Y), new Vector2(high.X, high.Y)).Intersect(RectTransform.Rect);
        }
    }
}
