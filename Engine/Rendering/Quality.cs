using System;

namespace Engine;

/// <summary>How much the pictures may cost. Level 0 is meant for drawing without a graphics card.</summary>
public static class Quality
{
    public const int LevelCount = 3;

    private static readonly Settings[] Levels =
    [
        new(1024, 4, false, 1, 0, 30),
        new(2048, 13, true, 1, 2, 60),
        new(4096, 13, true, 1, 4, 60),
    ];

    private static int _level = 1;

    public static event Action? OnChanged;

    public static int Level
    {
        get => _level;
        set
        {
            value = Math.Clamp(value, 0, LevelCount - 1);
            if (_level == value) return;
            _level = value;
            if (Window.IsOpen) SurfacePrograms.Clear();
            Window.FrameRate = Levels[value].FrameRate;
            OnChanged?.Invoke();
        }
    }

    /// <summary>Pixels along one side of the shadow map.</summary>
    public static int ShadowSize => Levels[_level].ShadowSize;

    internal static int ShadowTaps => Levels[_level].ShadowTaps;

    /// <summary>Whether the sky reaches less of the ground beside and below things.</summary>
    internal static bool ShadesGround => Levels[_level].ShadesGround;

    /// <summary>Pixels of the world for one of the window, along one side.</summary>
    public static float ResolutionScale => Levels[_level].Scale;

    /// <summary>How many samples smooth the edges of each pixel.</summary>
    public static int Samples => Levels[_level].Samples;

    private sealed record Settings(int ShadowSize, int ShadowTaps, bool ShadesGround, float Scale, int Samples, int FrameRate);
}
