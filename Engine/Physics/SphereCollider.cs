/*
 * Models a sphere as one piece whose core stays a point, so that its extent comes from the
 * rounding radius alone.
 */
using System;
using System.Numerics;

namespace Engine;

public sealed class SphereCollider : Collider
{
    private float _radius = 0.5f;

    public SphereCollider() => Pieces = [new Piece(this)];

    /// <summary>Grows with the widest axis of the object's scale.</summary>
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

    private protected override void Place(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        // Must be set before SetPose, which works out the bounds from it.
        Pieces[0].Radius = _radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z));
        Pieces[0].SetPose(position, rotation);
    }
}
