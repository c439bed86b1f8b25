using System;
using System.Numerics;

namespace Engine;

/// <summary>The one source of chance that all game code shares. Its state can be saved and put back.</summary>
public static class Rng
{
    private static ulong _state = (ulong)DateTime.UtcNow.Ticks;

    public static ulong State { get => _state; set => _state = value; }

    public static void Seed(int seed) => _state = (ulong)(uint)seed;

    /// <summary>A random number from 0 to 1, including both.</summary>
    public static float Value => (Next() >> 40) / (float)((1 << 24) - 1);

    /// <summary>Returns a random number in a range, including both ends.</summary>
    public static float Range(float min, float max) => min + (max - min) * Value;

    /// <summary>Returns a random whole number below the maximum. An empty range returns its minimum.</summary>
    public static int Range(int min, int maxExclusive) =>
        maxExclusive <= min ? min : (int)(min + (long)(Next() % (ulong)((long)maxExclusive - min)));

    public static Vector2 InsideCircle
    {
        get
        {
            var angle = Value * MathF.Tau;
            var radius = MathF.Sqrt(Value);
            return new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * radius;
        }
    }

    private static ulong Next()
    {
        var z = _state += 0x9E3779B97F4A7C15UL;
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9UL;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EBUL;
        return z ^ (z >> 31);
    }
}
