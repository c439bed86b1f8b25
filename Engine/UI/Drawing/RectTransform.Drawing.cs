using System.Numerics;

namespace Engine;

/// <summary>What a canvas caches for each rectangle, so that it skips invisible ones when it draws or looks for the target of a click.</summary>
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

    /// <summary>True if this rectangle or anything below it must be drawn again.</summary>
    internal bool Stale => _stale;

    /// <summary>The transformation to the parent as a 2D matrix. A rotation out of the canvas only makes things narrower.</summary>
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

    /// <summary>
    /// The bounds of everything drawn by this rectangle and those below it, in its own space. Reading it clears <see
    /// cref="Stale"/>.
    /// </summary>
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

    /// <summary>Returns false if certainly nothing of this rectangle or below it is at that point of its own space.</summary>
    internal bool MayReach(Vector2 point) => _stale || _reach.Contains(point);

    /// <summary>Requests a redraw.</summary>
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
