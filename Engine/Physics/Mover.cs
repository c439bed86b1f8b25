using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>
/// Moves one free body through a step: in parts too short to jump over anything, each followed by pushing it out of
/// what it ran into, deepest first. Floors and low edges lift the body straight up, so that neither seams between
/// tiles nor kerbs slow it down or make it hop.
/// </summary>
internal sealed class Mover(ColliderSpace space)
{
    /// <summary>The upward part of a normal that still counts as floor: 45 degrees.</summary>
    private const float Floor = 0.7f;

    /// <summary>Pieces this near count as touching.</summary>
    private const float Skin = 0.01f;

    private const float Precision = 0.0005f;

    /// <summary>A body that can't be pushed out further than to this depth is wedged.</summary>
    private const float Wedged = 0.02f;

    /// <summary>One piece of the body beside one of its surroundings.</summary>
    private struct Near
    {
        public Piece Own;
        public Piece Other;

        /// <summary>No less than this apart, when the body had come as far as <see cref="At"/>.</summary>
        public float Gap;
        public float At;
    }

    private readonly List<Piece> _found = [];
    private Near[] _near = new Near[64];
    private int _count;
    private Body _body = null!;
    private Vector3 _velocity;
    private Vector3 _moved;
    private float _path;

    /// <summary>The longest move that can't carry the body through anything.</summary>
    private float _stride;

    public void Move(Body body, float time, Touches touches)
    {
        _body = body;
        _velocity = body.Velocity;
        _moved = Vector3.Zero;
        _path = 0;
        if (body.UseGravity) Pull(time);

        var travel = _velocity.Length() * time;
        Gather(travel + body.StepHeight + Skin);
        var thinnest = float.MaxValue;
        foreach (var collider in body.Solids)
            foreach (var piece in collider.Pieces) thinnest = MathF.Min(thinnest, piece.Radius + MathF.Min(piece.Half.X, piece.Half.Z));
        _stride = MathF.Max(thinnest * 0.5f, 0.02f);
        var parts = Math.Clamp((int)MathF.Ceiling(travel / _stride), 1, 64);
        for (var i = 0; i < parts; i++) Advance(_velocity * (time / parts));

        var ground = FindGround(touches);
        if (ground is null && body.Ground is { } last) ground = StayDown(last, time, touches);
        body.Ground = ground;
        body.Velocity = _velocity;
        body.EndStep(body.Position + _moved, time);
    }

    /// <summary>Gravity, and the friction of a body that nobody steers.</summary>
    private void Pull(float time)
    {
        _velocity += Physics.Gravity * time;
        if (_body.Ground is null) return;
        var flat = _velocity with { Y = 0 };
        var speed = flat.Length();
        if (speed > 0) _velocity -= flat * MathF.Min(6 * time / speed, 1);
    }

    private void Gather(float reach)
    {
        _count = 0;
        foreach (var collider in _body.Solids)
        {
            foreach (var piece in collider.Pieces)
            {
                _found.Clear();
                space.Solids.Find(piece.Bounds.Grown(reach), _found);
                foreach (var other in _found)
                {
                    if (!collider.Meets(other.Owner!)) continue;
                    if (_count == _near.Length) Array.Resize(ref _near, _count * 2);
                    _near[_count++] = new Near { Own = piece, Other = other, Gap = float.MinValue };
                }
            }
        }
    }

    private void Shift(Vector3 by)
    {
        _moved += by;
        _path += by.Length();
        foreach (var collider in _body.Solids)
            foreach (var piece in collider.Pieces) piece.Shift(by);
    }

    /// <summary>Measures again only what may have come closer than the limit.</summary>
    private bool Closer(ref Near near, float limit, out Separation between)
    {
        between = default;
        if (near.Gap - (_path - near.At) >= limit) return false;
        between = near.Own.From(near.Other);
        (near.Gap, near.At) = (between.Gap, _path);
        return between.Gap < limit;
    }

    /// <summary>Where a gap gets too narrow the body stays in front of it, unless it was stuck there before.</summary>
    private void Advance(Vector3 by)
    {
        var before = _moved;
        Shift(by);
        if (PushOut()) return;
        var back = before - _moved;
        Shift(back);
        if (Deepest(true, Wedged, out _) < 0) _velocity = Vector3.Zero;
        else Shift(-back);
    }

    /// <summary>What stands still comes first and has the last word: no body presses this one through a wall. False when it is wedged.</summary>
    private bool PushOut()
    {
        for (var round = 0; round < 24; round++)
        {
            var deepest = Deepest(true, Precision, out var worst);
            if (deepest < 0 && round < 8) deepest = Deepest(false, Precision, out worst);
            if (deepest < 0) return true;
            Resolve(_near[deepest], worst);
        }
        return Deepest(true, Wedged, out _) < 0;
    }

    /// <summary>Of the pieces that stand still, or of those of other bodies, the one that this body is in furthest; else -1.</summary>
    private int Deepest(bool still, float atLeast, out Separation worst)
    {
        var deepest = -1;
        worst = default;
        for (var i = 0; i < _count; i++)
        {
            if (_near[i].Other.Owner!.Body is null != still || !Closer(ref _near[i], -atLeast, out var between)) continue;
            if (deepest < 0 || between.Gap < worst.Gap) (deepest, worst) = (i, between);
        }
        return deepest;
    }

    private void Resolve(in Near near, in Separation between)
    {
        var depth = MathF.Min(-between.Gap, _stride);
        var other = near.Other.Owner!.Body;
        var drift = other?.Velocity ?? Vector3.Zero;
        var normal = SurfaceNormal(near, between, out var isEdge);
        if (isEdge)
        {
            Shift(new Vector3(0, Climb(near, between), 0));
            var sinking = Vector3.Dot(_velocity - drift, normal);
            if (sinking < 0) _velocity.Y -= sinking / normal.Y;
            return;
        }
        var way = normal;
        if (normal.Y is > 0.01f and < Floor)
        {
            // A steep slope is a wall to who runs against it, and lets slide down who falls on it.
            var flat = Vector3.Normalize(normal with { Y = 0 });
            var against = Vector3.Dot(_velocity - drift, flat);
            if (against < 0) _velocity -= flat * against;
            way = flat / Vector3.Dot(flat, normal);
        }
        var share = 1f;
        if (other is { Kinematic: false })
        {
            share = other.Mass / (_body.Mass + other.Mass);
            Shove(other, near.Other, normal, -depth * (1 - share));
        }
        Shift(way * MathF.Min(depth * share, _stride / way.Length()));
        var approach = Vector3.Dot(_velocity - drift, normal);
        if (approach >= 0) return;
        _velocity -= normal * approach * share;
        if (other is { Kinematic: false }) other.Velocity += normal * approach * (1 - share);
    }

    private static void Shove(Body other, Piece piece, Vector3 normal, float by)
    {
        var push = (normal with { Y = 0 }) * by;
        other.Shove(push);
        foreach (var collider in other.Solids)
            foreach (var moved in collider.Pieces) moved.Shift(push);
    }

    /// <summary>
    /// The normal to resolve and report a contact with: straight up for the edge of a floor that the body may step on,
    /// level for a higher edge, which would otherwise lift a round foot.
    /// </summary>
    private Vector3 SurfaceNormal(in Near near, in Separation between, out bool isEdge)
    {
        isEdge = false;
        var normal = between.Normal;
        if (normal.Y is >= 0.999f or <= 0.01f) return normal;
        var flat = Vector3.Normalize(normal with { Y = 0 });
        var above = between.Point - flat * 0.02f + new Vector3(0, 0.1f, 0);
        if (TopBelow(near.Other.Owner!, above) is not { } top || top.Normal.Y < Floor) return normal;
        if (Vector3.Dot(top.Normal, normal) > 0.999f || between.Point.Y < top.Point.Y - 0.05f) return normal;
        var feet = near.Own.Bounds.Min.Y;
        if (between.Point.Y - feet > _body.StepHeight) return flat;
        // Who stands too far out slips off the edge, unless on the way up.
        if (normal.Y < 0.5f && Vector3.Dot(_velocity, flat) >= -0.1f) return normal;
        isEdge = true;
        return top.Normal;
    }

    private (Vector3 Point, Vector3 Normal)? TopBelow(Collider collider, Vector3 from)
    {
        (Vector3, Vector3)? top = null;
        var nearest = 0.2f;
        for (var i = 0; i < _count; i++)
        {
            var piece = _near[i].Other;
            if (piece.Owner != collider || !piece.Raycast(from, -Vector3.UnitY, out var distance, out var normal) || distance > nearest) continue;
            nearest = distance;
            top = (from - new Vector3(0, distance, 0), normal);
        }
        return top;
    }

    /// <summary>How far up a round foot must go to rest on an edge.</summary>
    private static float Climb(in Near near, in Separation between)
    {
        var radius = near.Own.Radius;
        var bottom = near.Own.Position.Y - near.Own.Half.Y;
        var (dx, dz) = (near.Own.Position.X - between.Point.X, near.Own.Position.Z - between.Point.Z);
        var rise = MathF.Sqrt(MathF.Max(radius * radius - dx * dx - dz * dz, 0));
        return MathF.Max(between.Point.Y + rise - bottom, Precision);
    }

    /// <summary>Reports everything that the body touches, and returns the normal of the most level floor.</summary>
    private Vector3? FindGround(Touches touches)
    {
        Vector3? ground = null;
        for (var i = 0; i < _count; i++)
        {
            if (!Closer(ref _near[i], Skin, out var between)) continue;
            var normal = SurfaceNormal(_near[i], between, out _);
            touches.AddContact(_near[i].Own.Owner!, _near[i].Other.Owner!, between.Point, normal);
            if (normal.Y >= Floor && (ground is null || normal.Y > ground.Value.Y)) ground = normal;
        }
        return ground;
    }

    /// <summary>A body that walked over a brink follows the ground below, if that is no deeper than a step.</summary>
    private Vector3? StayDown(Vector3 last, float time, Touches touches)
    {
        if (Vector3.Dot(_velocity, last) > 0.5f) return null;
        var depth = 0f;
        var landing = -1;
        var hit = default(Separation);
        for (var round = 0; round < 12 && depth < _body.StepHeight; round++)
        {
            var fall = _body.StepHeight - depth;
            landing = -1;
            for (var i = 0; i < _count; i++)
            {
                if (!Closer(ref _near[i], fall, out var between) || between.Normal.Y <= 0.05f) continue;
                // Distances to a convex solid never shrink faster than they do now.
                var free = MathF.Max(between.Gap, 0) / between.Normal.Y;
                if (free >= fall) continue;
                (fall, landing, hit) = (free, i, between);
            }
            depth += fall;
            Shift(new Vector3(0, -fall, 0));
            if (landing >= 0 && fall < Precision) break;
        }
        var normal = landing >= 0 ? SurfaceNormal(_near[landing], hit, out _) : Vector3.Zero;
        var slide = (_velocity with { Y = 0 }).Length() * time + 0.02f;
        if (normal.Y < Floor)
        {
            Shift(new Vector3(0, depth, 0));
            return null;
        }
        if (depth > slide) Shift(new Vector3(0, depth - slide, 0));
        touches.AddContact(_near[landing].Own.Owner!, _near[landing].Other.Owner!, hit.Point, normal);
        _velocity.Y -= Vector3.Dot(_velocity, normal) / normal.Y;
        return normal;
    }
}
