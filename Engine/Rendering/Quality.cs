using System;

namespace Engine;

/// <summary>How much the pictures may cost. Level 0 is meant for drawing without a graphics card.</summary>
public static class Quality
{
    public const int LevelCount = 3;

    private static readonly Settings[] Levels =
    [
        new(ShadowSize: 1024, ShadowWidth: 3, ShadesGround: false, MostPixels: 720 * 1280, Samples: 0, FrameRate: 30),
        new(ShadowSize: 2048, ShadowWidth: 5, ShadesGround: true, MostPixels: 1080 * 1920, Samples: 4, FrameRate: 60),
        new(ShadowSize: 4096, ShadowWidth: 7, ShadesGround: true, MostPixels: 2160 * 3840, Samples: 8, FrameRate: 120),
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

    /// <summary>Over how many of them the edge of a shadow fades: 3, 5 or 7.</summary>
    internal static int ShadowWidth => Levels[_level].ShadowWidth;

    /// <summary>Whether the sky reaches less of the ground beside and below things.</summary>
    internal static bool ShadesGround => Levels[_level].ShadesGround;

    /// <summary>Pixels of the world for one of the window, along one side: below 1 in a window that is too large for the level.</summary>
    public static float ResolutionScale => MathF.Min(MathF.Sqrt(Levels[_level].MostPixels / MathF.Max(Window.Width * Window.Height, 1)), 1);

    /// <summary>How many samples smooth the edges of each pixel. Without any, edges are softened in the finished picture.</summary>
    public static int Samples => Levels[_level].Samples;

    private sealed record Settings(int ShadowSize, int ShadowWidth, bool ShadesGround, int MostPixels, int Samples, int FrameRate);
}
