using System.Numerics;

namespace Engine;

/// <summary>Keeps the virtual camera on the same object at a place beside the target that it follows.</summary>
public sealed class OrbitalBody : Component
{
    private Chase _target;

    /// <summary>The compass direction in which the camera looks at its target, in degrees.</summary>
    [Authored] public float Heading { get; set; }

    /// <summary>From the target, at heading 0.</summary>
    [Authored] public Vector3 Offset { get; set; } = new(0, 8, -12);

    /// <summary>Seconds by which the camera trails its target.</summary>
    [Authored] public float SmoothTime { get; set; } = 0.3f;

    internal Vector3 Place(Transform target, float? delta) =>
        _target.Move(target.Position, SmoothTime, delta) + Vector3.Transform(Offset, Rotations.FromEuler(0, Heading, 0));
}
