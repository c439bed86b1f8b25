using System.Numerics;
using Engine;

namespace Corvane.Utility;

/// <summary>A snapshot of where something stands, how it is turned and how large it is.</summary>
public sealed class Orientation(Vector3? position = null, Quaternion? rotation = null, Vector3? scale = null)
{
    public Vector3 Position { get; } = position ?? Vector3.Zero;
    public Quaternion Rotation { get; } = rotation ?? Quaternion.Identity;
    public Vector3 Scale { get; } = scale ?? Vector3.One;

    /// <summary>The scale is the local one in both cases.</summary>
    public Orientation(Transform transform, bool local = false)
        : this(
            local ? transform.LocalPosition : transform.Position,
            local ? transform.LocalRotation : transform.Rotation,
            transform.LocalScale)
    {
    }
}
