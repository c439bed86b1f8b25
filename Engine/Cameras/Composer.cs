using System;
using System.Numerics;

namespace Engine;

/// <summary>
/// Turns the virtual camera on the same object so that its target stands at a place on the screen. The target may
/// stray within the soft zone around it, but never leaves that. All values run from 0 to 1, from the lower left.
/// </summary>
public sealed class Composer : Component
{
    private Chase _aim;
    private Vector3 _goal;

    [Authored] public float ScreenX { get; set; } = 0.5f;

    [Authored] public float ScreenY { get; set; } = 0.5f;

    [Authored] public float SoftZoneWidth { get; set; } = 0.8f;

    [Authored] public float SoftZoneHeight { get; set; } = 0.8f;

    [Authored] public float SmoothTime { get; set; } = 0.3f;

    internal Quaternion Aim(Vector3 position, Vector3 target, float fieldOfView, Vector3 up, float? delta)
    {
        // Angles are taken in a space whose up is y.
        var tilt = Tilt(up);
        var way = Vector3.Transform(target - position, Quaternion.Inverse(tilt));
        var tall = MathF.Tan(fieldOfView * Rotations.ToRadians / 2);
        var wide = tall * Window.Width / Window.Height;
        var heading = MathF.Atan2(way.X, way.Z) * Rotations.ToDegrees - Angle((ScreenX * 2 - 1) * wide);
        var pitch = -MathF.Atan2(way.Y, new Vector2(way.X, way.Z).Length()) * Rotations.ToDegrees + Angle((ScreenY * 2 - 1) * tall);
        // The heading counts on past a full turn, so that it never swings back through the whole circle.
        _goal = new Vector3(pitch, _goal.Y + Rotations.DeltaAngle(_goal.Y, heading), 0);
        var stray = _aim.Move(_goal, SmoothTime, delta) - _goal;
        _aim.Place = _goal + new Vector3(Stray(stray.X, SoftZoneHeight * tall), Stray(stray.Y, SoftZoneWidth * wide), 0);
        return tilt * Rotations.FromEuler(_aim.Place);
    }

    private static float Stray(float angle, float zone) => Math.Clamp(angle, -Angle(zone), Angle(zone));

    private static float Angle(float slope) => MathF.Atan(slope) * Rotations.ToDegrees;

    private static Quaternion Tilt(Vector3 up)
    {
        if (up == Vector3.UnitY) return Quaternion.Identity;
        var axis = Vector3.Cross(Vector3.UnitY, up);
        return axis.LengthSquared() < 1e-10f ? Quaternion.Identity
            : Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), MathF.Acos(Math.Clamp(Vector3.Normalize(up).Y, -1, 1)));
    }
}
