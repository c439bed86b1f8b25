using System.Numerics;

namespace Engine;

/// <summary>What the canvas remembers of each rectangle, so that it draws and hits only what can be seen.</summary>
public sealed partial class RectTransform
{
    private Rect _reach;
    private bool _stale = true;

    internal Graphic? Graphic;
    internal CanvasGroup? Group;
    internal RectMask? Mask;
    internal Canvas? Canvas;

    /// <summary>Drawn a little brighter, with all that hangs below it.</summary>
    internal bool Lit;

    /// <summary>Something at or below it looks different since the last drawing.</summary>
    internal bool Stale => _stale;

    /// <summary>Seen flat on its canvas: what leans away from it is only narrower.</summary>
    internal Matrix3x2 ToParent
    {
        get
        {
            var place = base.LocalPosition;
            var scale = LocalScale;
            var q = LocalRotation;
            if (q.X == 0 && q.Y == 0 && q.Z == 0) return new Matrix3x2(scale.X, 0, 0, scale.Y, place.X, place.Y);
            return new Matrix3x2(
                scale.X * (1 - 2 * (q.Y * q.Y + q.Z * q.Z)), scale.X * 2 * (q.X * q.Y + q.W * q.Z),
                scale.Y * 2 * (q.X * q.Y - q.W * q.Z), scale.Y * (1 - 2 * (q.X * q.X + q.Z * q.Z)),
                place.X, place.Y);
        }
    }

    /// <summary>Around everything drawn at and below it, in its own space. Asking for it marks it as seen.</summary>
    internal Rect Reach
    {
        get
        {
            if (!_stale) return _reach;
            _stale = false;
            var below = default(Rect);
            var children = Children;
            for (var i = 0; i < children.Count; i++)
                if (children[i] is RectTransform { Object.ActiveSelf: true, Canvas: not { HasOwnMesh: true } } child)
                    below = below.Union(child.Reach.Transform(child.ToParent));
            if (Mask is not null) below = below.Intersect(Mask.Opening);
            return _reach = Graphic is null ? below : below.Union(Graphic.Reach);
        }
    }

    /// <summary>Whether anything at or below it may lie at a point of its own space, as far as the last drawing tells.</summary>
    internal bool MayReach(Vector2 point) => _stale || _reach.Contains(point);

    /// <summary>Tells the canvas that something here looks different.</summary>
    internal void Redraw()
    {
        for (var at = this; at is not null; at = at.ParentRect)
        {
            at._stale = true;
            if (at.Canvas is { HasOwnMesh: true }) return;
        }
    }

    private protected override void PoseChanged()
    {
        if (Canvas is not { HasOwnMesh: true }) ParentRect?.Redraw();
    }
}
