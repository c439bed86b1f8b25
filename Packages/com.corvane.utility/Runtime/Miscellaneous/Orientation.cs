using System.Numerics;
using Engine;

namespace Corvane.Utility;

/// <summary>A snapshot of where something stands, how it is turned and how large it is.</summary>
public sealed class Orientation(Vector3? position = null, Quaternion? rotation = null, Vector3? scale = null)
{
    [Authored] public Vector3 Position { get; private set; } = position ?? Vector3.Zero;
    [Authored] public Quaternion Rotation { get; private set; } = rotation ?? Quaternion.Identity;
    [Authored] public Vector3 Scale { get; private set; } = scale ?? Vector3.One;

    /// <summary>Content files need a constructor without parameters.</summary>
    public Orientation() : this(position: null) { }

    /// <summary>The scale is the local one in both cases.</summary>
    public Orientation(Transform transform, bool local = false)
        : this(
            local ? transform.LocalPosition : transform.Position,
            local ? transform.LocalRotation : transform.Rotation,
            transform.LocalScale)
    {
    }
}
