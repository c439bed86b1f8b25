using System;
using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Threading;
using System.Threading.Tasks;
using Engine;

namespace Workbench;

// Time is simulated. Frames follow each other at once, and the server answers between two of them.
public static partial class Driver
{
    private const float FrameSeconds = 1 / 60f;

    private static readonly TimeSpan LongestBackgroundWork = TimeSpan.FromSeconds(40);

    /// <summary>Real time for what the game can't know to be on its way, such as a notification from the server.</summary>
    private static readonly TimeSpan Grace = TimeSpan.FromSeconds(2);

    private static long _lastFrame;

    /// <summary>For benches: a frame is as long as it really took, and doesn't wait for the server or a load.</summary>
    public static bool RealTime { get; set; }

    /// <param name="count">How many frames run.</param>
    /// <param name="seconds">The length of each.</param>
    public static void Frames(int count, float seconds = FrameSeconds)
    {
        for (var i = 0; i < count; i++)
        {
            if (!RealTime) FinishBackgroundWork();
            else if (_lastFrame != 0) seconds = (float)Stopwatch.GetElapsedTime(_lastFrame).TotalSeconds;
            _lastFrame = Stopwatch.GetTimestamp();
            FrameLoop.Step(seconds);
        }
    }

    /// <summary>Plays every frame of that time. For minutes or hours, <see cref="SkipTime"/> is quicker.</summary>
    public static void Seconds(float seconds) => Frames((int)MathF.Round(seconds / FrameSeconds));

    /// <summary>Moves the clocks of game and server ahead together, then plays a second so that countdowns notice. The world doesn't move meanwhile.</summary>
    public static void SkipTime(TimeSpan time)
    {
        var played = Math.Min(time.TotalSeconds, 1);
        FinishBackgroundWork();
        GameRun.Current.Clock.Advance(time - TimeSpan.FromSeconds(played));
        Seconds((float)played);
    }

    /// <summary>Runs frames until the condition holds.</summary>
    /// <param name="condition">Checked before each frame.</param>
    /// <param name="what">For the failure's message.</param>
    /// <param name="seconds">The length of each frame.</param>
    /// <param name="within">The simulated seconds after which the wait fails.</param>
    public static void RunUntil(
        Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "", float seconds = FrameSeconds, float within = 60)
    {
        if (!TryRunUntil(condition, within, seconds)) throw new DriverException($"Waited {within} s in vain for {what}.");
    }

    /// <summary>Runs frames until the task ends, and returns its result or throws its exception.</summary>
    public static T Wait<T>(Task<T> task, [CallerArgumentExpression(nameof(task))] string what = "")
    {
        Wait((Task)task, what);
        return task.Result;
    }

    public static void Wait(Task task, [CallerArgumentExpression(nameof(task))] string what = "")
    {
        RunUntil(() => task.IsCompleted, what);
        task.GetAwaiter().GetResult();
    }

    private static bool TryRunUntil(Func<bool> condition, float within, float seconds = FrameSeconds)
    {
        for (var waited = 0.0; waited < within; waited += RealTime ? Time.RealDelta : seconds)
        {
            if (condition()) return true;
            Frames(1, seconds);
        }
        for (var grace = Stopwatch.StartNew(); grace.Elapsed < Grace; Thread.Sleep(10))
        {
            if (condition()) return true;
            Frames(1, seconds: 0);
        }
        return false;
    }

    private static void FinishBackgroundWork()
    {
        if (!BackgroundWork.Finish(LongestBackgroundWork))
            throw new DriverException($"A server call or a load has not ended after {LongestBackgroundWork.TotalSeconds} real seconds.");
    }
}
