using System;
using System.Numerics;

namespace Engine;

/// <summary>
/// Circles the target that it follows on one of three orbits, or between them. The target keeps its place on the
/// screen while it runs; only the ground moves.
/// </summary>
public sealed class FreeLookCamera : VirtualCamera
{
    private Chase _target;

    /// <summary>From 0 for the lowest orbit to 1 for the highest.</summary>
    [Authored] public float AxisY { get; set; } = 0.5f;

    /// <summary>The compass direction in which the camera looks, in degrees.</summary>
    [Authored] public float AxisX { get; set; }

    /// <summary>Radius and height of each orbit, in metres.</summary>
    [Authored] public Vector2 LowOrbit { get; set; } = new(18, 6);

    [Authored] public Vector2 MiddleOrbit { get; set; } = new(17, 17);

    [Authored] public Vector2 HighOrbit { get; set; } = new(7, 24);

    /// <summary>Below 1 the camera comes nearer, on the same line of sight.</summary>
    public float OrbitScale { get; set; } = 1;

    /// <summary>What the camera looks at, above the target's own place.</summary>
    [Authored] public Vector3 LookOffset { get; set; } = new(0, 1, 0);

    [Authored] public float SmoothTime { get; set; } = 0.25f;

    protected override CameraView Place(Vector3 up, float? delta)
    {
        if (!Follow.IsAlive()) return new CameraView(Transform.Position, Transform.Rotation, FieldOfView);
        var target = _target.Move(Follow.Position, SmoothTime, delta);
        var orbit = Orbit(Math.Clamp(AxisY, 0, 1)) * OrbitScale;
        var place = Vector3.Transform(new Vector3(0, orbit.Y, -orbit.X), Rotations.FromEuler(0, AxisX, 0));
        var aim = LookAt.IsAlive() && LookAt != Follow ? LookAt.Position : target;
        Transform.SetPose(target + place, Rotations.Look(aim + LookOffset - target - place, up));
        return new CameraView(Transform.Position, Transform.Rotation, FieldOfView);
    }

    /// <summary>One smooth line through the three orbits.</summary>
    private Vector2 Orbit(float t)
    {
        var bend = 2 * MiddleOrbit - (LowOrbit + HighOrbit) / 2;
        return LowOrbit * ((1 - t) * (1 - t)) + bend * (2 * t * (1 - t)) + HighOrbit * (t * t);
    }
}
