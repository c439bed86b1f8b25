using System;
using System.Numerics;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Pawns.Movement;

/// <summary>Leads the pawn round thin things, such as a lamp post, that it runs straight into. Walls still stop it.</summary>
internal sealed class Sidestep(Body body)
{
    /// <summary>In metres to either side. What is wider than this is a wall.</summary>
    private const float Widest = 1.1f;

    /// <summary>In a corner, as between a fence and a bush, only one side is left, and the pawn goes further to get out.</summary>
    private const float WidestInCorner = 1.6f;

    private const float Interval = 0.15f;

    /// <summary>How far ahead the pawn must have room.</summary>
    private const float Ahead = 0.5f;

    private const float Radius = 0.3f;

    /// <summary>Kerbs and steps are lower than this, and no obstacles.</summary>
    private const float Knees = 0.45f;

    private const float Shoulders = 1.3f;

    /// <summary>The least part of the pawn's speed that an obstacle must take to be met head on.</summary>
    private const float HeadOn = 0.4f;

    /// <summary>The seconds without a touch after which the pawn is past it.</summary>
    private const float Memory = 0.1f;

    private readonly Collider[] _found = new Collider[8];
    private Vector3 _side;
    private Vector3 _start;
    private float _untilPast;

    /// <summary>Returns where to go instead.</summary>
    /// <param name="way">Where the pawn wants to go; its length is the speed.</param>
    /// <param name="obstacle">The normal of what it has touched, or zero.</param>
    public Vector3 Lead(Vector3 way, Vector3 obstacle)
    {
        var (speed, ahead, normal) = (way.Length(), way.Normalized(), obstacle.Flattened());
        _untilPast -= Time.PhysicsStep;
        if (speed > 0 && Vector3.Dot(ahead, normal) < -HeadOn)
        {
            if (_untilPast <= 0) (_side, _start) = (FindSide(ahead, normal), body.Position);
            _untilPast = Memory;
        }
        // A thin thing would be passed by now. What the pawn still touches is a fence.
        if (Vector3.Dot(body.Position - _start, _side) > WidestInCorner) _side = Vector3.Zero;
        return _untilPast > 0 && _side != Vector3.Zero ? (_side + ahead * 0.3f).Normalized() * speed : way;
    }

    private Vector3 FindSide(Vector3 ahead, Vector3 normal)
    {
        if (HasRoom(ahead * Ahead)) return Vector3.Zero;
        var side = Vector3.Cross(Vector3.UnitY, ahead);
        if (Vector3.Dot(side, normal) < 0) side = -side;
        var (open, otherOpen) = (HasRoom((side - ahead) * Interval), HasRoom((-side - ahead) * Interval));
        // The other side leads into the obstacle. There may be room behind a fence, but the pawn can't get there.
        var alongObstacle = (-side).OnPlane(normal).Normalized();
        var widest = open && otherOpen ? Widest : WidestInCorner;
        for (var offset = Interval; offset <= widest; offset += Interval)
        {
            if (open && HasRoom(ahead * Ahead + side * offset)) return side;
            if (otherOpen && HasRoom(ahead * Ahead + alongObstacle * offset)) return -side;
        }
        return Vector3.Zero;
    }

    private bool HasRoom(Vector3 offset)
    {
        var feet = body.Position + offset;
        var count = Physics.OverlapCapsule(feet + Vector3.UnitY * Knees, feet + Vector3.UnitY * Shoulders, Radius, _found, triggers: Triggers.Ignore);
        return !Array.Exists(_found[..count], found => found.Body != body);
    }
}
