using System;
using System.Numerics;

namespace Engine;

/// <summary>Where particles appear, and which way they then go.</summary>
public enum ParticleShape
{
    /// <summary>From one point, within an angle around up.</summary>
    Cone,

    /// <summary>From within a ball, away from its middle.</summary>
    Ball,

    /// <summary>From a flat ring, outwards along the ground.</summary>
    Ring,

    /// <summary>From within a box, up.</summary>
    Box,
}

/// <summary>Chance for things that are only to be seen; the game's own chance stays untouched.</summary>
internal static class ParticleChance
{
    private static uint _state = 1;

    /// <summary>From 0 to below 1.</summary>
    public static float Next()
    {
        _state ^= _state << 13;
        _state ^= _state >> 17;
        _state ^= _state << 5;
        return (_state >> 8) / (float)(1 << 24);
    }

    public static Vector3 Direction()
    {
        var z = Next() * 2 - 1;
        var (sin, cos) = MathF.SinCos(Next() * MathF.Tau);
        var flat = MathF.Sqrt(1 - z * z);
        return new Vector3(flat * cos, z, flat * sin);
    }

    /// <summary>A place and a way of length 1, in the space of the effect. On a canvas all stays flat.</summary>
    public static (Vector3 Place, Vector3 Way) Start(ParticleShape shape, Vector3 size, float angle, bool flat)
    {
        var around = Direction();
        if (flat)
        {
            var (sin, cos) = MathF.SinCos(Next() * MathF.Tau);
            around = new Vector3(cos, sin, 0);
        }
        switch (shape)
        {
            case ParticleShape.Ball:
                return (around * size * MathF.Cbrt(Next()), around);
            case ParticleShape.Ring:
                var (ringSin, ringCos) = MathF.SinCos(Next() * MathF.Tau);
                var outwards = flat ? around : new Vector3(ringCos, 0, ringSin);
                return (outwards * size, outwards);
            case ParticleShape.Box:
                return (new Vector3(Next() - 0.5f, Next() - 0.5f, flat ? 0 : Next() - 0.5f) * size, Vector3.UnitY);
            default:
                // Even over the cap of the cone.
                var lean = MathF.Acos(1 - Next() * (1 - MathF.Cos(angle * Rotations.ToRadians)));
                if (flat) lean *= Next() < 0.5f ? -1 : 1;
                var (leanSin, leanCos) = MathF.SinCos(lean);
                var side = flat ? Vector3.UnitX : Vector3.Normalize(new Vector3(around.X, 0, around.Z) + new Vector3(1e-6f, 0, 0));
                return (Vector3.Zero, Vector3.UnitY * leanCos + side * leanSin);
        }
    }
}
