using System;
using System.Numerics;

namespace Engine;

/// <param name="Normal">Away from the other collider, towards the receiver.</param>
public readonly record struct ContactPoint(Vector3 Position, Vector3 Normal);

/// <summary>Two colliders that touch, as one of them feels it. The points can be read only during the call.</summary>
public readonly struct Contact
{
    private readonly ContactPoint[] _points;
    private readonly int _first;
    private readonly int _count;

    internal Contact(Collider own, Collider other, ContactPoint[] points, int first, int count)
    {
        (Own, Other) = (own, other);
        (_points, _first, _count) = (points, first, count);
    }

    public Collider Own { get; }

    public Collider Other { get; }

    /// <summary>The other body, or null if the other collider never moves.</summary>
    public Body? OtherBody => Other.Body;

    /// <summary>The points of contact, which are empty when the contact has ended.</summary>
    public ReadOnlySpan<ContactPoint> Points => _points.AsSpan(_first, _count);
}
