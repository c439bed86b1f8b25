using System;
using System.Diagnostics;

namespace Engine;

/// <summary>The clocks of the running frame, in seconds.</summary>
public static class Time
{
    /// <summary>A longer frame counts as this long, so that a slow load causes no burst of steps.</summary>
    public const float LongestFrame = 0.1f;

    public const float PhysicsStep = 1 / 30f;

    private static float _scale = 1;
    private static long _start = Stopwatch.GetTimestamp();

    /// <summary>0 stands still, 1 is real speed.</summary>
    public static float Scale
    {
        get => _scale;
        set => _scale = float.IsFinite(value) && value >= 0
            ? value
            : throw new ArgumentOutOfRangeException(nameof(value), value, "the time scale is 0 or more");
    }

    public static float Delta { get; private set; }

    public static float RealDelta { get; private set; }

    /// <summary>Scaled time since the start.</summary>
    public static double Now { get; private set; }

    /// <summary>Unscaled time since the start.</summary>
    public static double RealNow { get; private set; }

    /// <summary>By the machine's clock: unlike the others it runs on within a frame.</summary>
    public static double SinceStart => Stopwatch.GetElapsedTime(_start).TotalSeconds;

    public static int Frame { get; private set; }

    internal static void Advance(float seconds)
    {
        Frame++;
        RealDelta = seconds;
        Delta = MathF.Min(seconds, LongestFrame) * _scale;
        RealNow += seconds;
        Now += Delta;
    }

    internal static void Reset()
    {
        _scale = 1;
        Delta = RealDelta = 0;
        Now = RealNow = 0;
        Frame = 0;
        _start = Stopwatch.GetTimestamp();
    }
}
