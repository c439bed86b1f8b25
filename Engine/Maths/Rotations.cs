using System;
using System.Numerics;

namespace Engine;

/// <summary>
/// Space is left-handed: x right, y up, z forward. Angles are in degrees; a positive heading turns right.
/// </summary>
public static class Rotations
{
    public const float ToRadians = MathF.PI / 180;
    public const float ToDegrees = 180 / MathF.PI;

    public static readonly Vector3 Forward = Vector3.UnitZ;

    /// <summary>Pitch about x, heading about y, roll about z: roll acts first, heading last.</summary>
    public static Quaternion FromEuler(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * ToRadians, degrees.X * ToRadians, degrees.Z * ToRadians);

    public static Quaternion FromEuler(float pitch, float heading, float roll) => FromEuler(new Vector3(pitch, heading, roll));

    /// <summary>Each angle from 0 to 360.</summary>
    public static Vector3 ToEuler(Quaternion q)
    {
        var sinPitch = Math.Clamp(2 * (q.W * q.X - q.Y * q.Z), -1, 1);
        float heading, roll;
        var pitch = MathF.Asin(sinPitch);
        if (MathF.Abs(sinPitch) > 0.99999f)
        {
            heading = 2 * MathF.Atan2(q.Y, q.W);
            roll = 0;
        }
        else
        {
            heading = MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y));
            roll = MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        }
        return new Vector3(Turn(pitch), Turn(heading), Turn(roll));

        static float Turn(float radians)
        {
            var degrees = radians * ToDegrees % 360;
            return degrees < 0 ? degrees + 360 : degrees;
        }
    }

    /// <summary>Returns the rotation that looks along a direction. For a zero vector it returns no rotation.</summary>
    public static Quaternion Look(Vector3 forward, Vector3? up = null)
    {
        if (forward.LengthSquared() < 1e-12f) return Quaternion.Identity;
        var z = Vector3.Normalize(forward);
        var x = Vector3.Cross(up ?? Vector3.UnitY, z);
        x = x.LengthSquared() < 1e-10f ? Vector3.Cross(MathF.Abs(z.Y) > 0.5f ? -Vector3.UnitZ * MathF.Sign(z.Y) : Vector3.UnitY, z) : x;
        x = Vector3.Normalize(x);
        var y = Vector3.Cross(z, x);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(
            x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }

    /// <summary>The shortest way from one heading to another, from -180 to 180.</summary>
    public static float DeltaAngle(float from, float to)
    {
        var delta = (to - from) % 360;
        return delta > 180 ? delta - 360 : delta < -180 ? delta + 360 : delta;
    }
}
