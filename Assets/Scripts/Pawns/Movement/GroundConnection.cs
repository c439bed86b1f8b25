using System.Numerics;
using Engine;

namespace Tarnwick.Pawns.Movement;

/// <summary>What a pawn stands on, and how it was carried along since the last step.</summary>
internal struct GroundConnection
{
    private Body? _body;
    private Vector3 _worldPosition;
    private Vector3 _localPosition;
    private Quaternion _rotation;

    /// <summary>Gives the velocity with which the ground carries the pawn. Something lighter than the pawn doesn't.</summary>
    public Vector3 Follow(Body? ground, Body pawn, float seconds, out Quaternion turn)
    {
        turn = Quaternion.Identity;
        var carried = Vector3.Zero;
        if (ground is null || (!ground.Kinematic && ground.Mass < pawn.Mass))
        {
            _body = null;
            return carried;
        }
        if (ground == _body)
        {
            carried = (ground.Position + Vector3.Transform(_localPosition, ground.Rotation) - _worldPosition) / seconds;
            turn = ground.Rotation * Quaternion.Inverse(_rotation);
        }
        _body = ground;
        _worldPosition = pawn.Position;
        _rotation = ground.Rotation;
        _localPosition = Vector3.Transform(pawn.Position - ground.Position, Quaternion.Inverse(ground.Rotation));
        return carried;
    }
}
