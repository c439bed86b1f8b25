/*
 * A solid or trigger box made of one piece, whose half extents and pose Place derives again after
 * Reshape or a change of the transform.
 */
using System.Numerics;

namespace Engine;

public sealed class BoxCollider : Collider
{
    private Vector3 _size = Vector3.One;

    public BoxCollider() => Pieces = [new Piece(this)];

    [Authored]
    public Vector3 Size
    {
        get => _size;
        set
        {
            _size = value;
            Reshape();
        }
    }

    private protected override void Place(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        // Abs makes a negative size harmless to the extents: size -2 at scale 3 gives 3.
        Pieces[0].Half = Vector3.Abs(_size) * scale / 2;
        Pieces[0].SetPose(position, rotation);
    }
}
