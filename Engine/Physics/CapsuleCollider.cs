/*
 * Models the capsule as one piece: a segment along local Y with a radius around it, both
 * recomputed by Place from the world scale.
 */
using System;
using System.Numerics;

namespace Engine;

/// <summary>A capsule along the object's up axis.</summary>
public sealed class CapsuleCollider : Collider
{
    private float _radius = 0.5f;
    private float _height = 2;

    public CapsuleCollider() => Pieces = [new Piece(this)];

    [Authored]
    public float Radius
    {
        get => _radius;
        set
        {
            _radius = value;
            Reshape();
        }
    }

    /// <summary>From end to end, both caps included.</summary>
    [Authored]
    public float Height
    {
        get => _height;
        set
        {
            _height = value;
            Reshape();
        }
    }

    private protected override void Place(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        var radius = _radius * MathF.Max(scale.X, scale.Z);
        Pieces[0].Radius = radius;
        // Half reaches only to the cap centres: height 2 and radius 0.5 leave 0.5. A height below
        // two radii gives 0, hence a sphere.
        Pieces[0].Half = new Vector3(0, MathF.Max(_height * scale.Y / 2 - radius, 0), 0);
        Pieces[0].SetPose(position, rotation);
    }
}
