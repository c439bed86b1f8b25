using System;
using System.Diagnostics;

namespace Engine;

/// <summary>What one frame cost in milliseconds. Waiting for the next one doesn't count.</summary>
/// <param name="Frame">All work of the processor.</param>
/// <param name="Game">Without drawing.</param>
/// <param name="Drawing">Telling the graphics card what to draw.</param>
/// <param name="Graphics">The card's own work, as far as it has told yet.</param>
public readonly record struct FrameTiming(float Frame, float Game, float Drawing, float Graphics);

/// <summary>The cost of the last frames.</summary>
public static class FrameTimings
{
    public const int Kept = 10;

    private static readonly FrameTiming[] Ring = new FrameTiming[Kept];
    private static GpuClock _graphics = new();
    private static int _count;
    private static long _start;
    private static long _paused;
    private static long _drawing;

    /// <summary>Newest first; gives how many there are.</summary>
    public static int CopyLatest(Span<FrameTiming> into)
    {
        var count = Math.Min(Math.Min(_count, Kept), into.Length);
        for (var i = 0; i < count; i++) into[i] = Ring[(_count - 1 - i) % Kept];
        return count;
    }

    /// <summary>Each window has a clock of its own.</summary>
    internal static void BeginWindow() => _graphics = new GpuClock();

    internal static void Begin()
    {
        _start = Stopwatch.GetTimestamp();
        _drawing = 0;
    }

    internal static void MeasureDrawing(Action draw)
    {
        var start = Stopwatch.GetTimestamp();
        _graphics.Begin();
        draw();
        _graphics.End();
        _drawing = Stopwatch.GetTimestamp() - start;
    }

    internal static void Pause() => _paused = Stopwatch.GetTimestamp();

    internal static void Resume() => _start += Stopwatch.GetTimestamp() - _paused;

    internal static void End()
    {
        var frame = Stopwatch.GetTimestamp() - _start;
        Ring[_count++ % Kept] = new FrameTiming(Milliseconds(frame), Milliseconds(frame - _drawing), Milliseconds(_drawing), _graphics.Latest);
    }

    private static float Milliseconds(long ticks) => ticks * 1000f / Stopwatch.Frequency;
}
