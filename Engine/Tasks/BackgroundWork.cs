using System;
using System.Diagnostics;
using System.Threading;
using System.Threading.Tasks;

namespace Engine;

/// <summary>
/// Counts the work that takes real time, such as a request or reading a file. Code that simulates time finishes this work
/// between two frames, so the result doesn't depend on how fast the machine is.
/// </summary>
public static class BackgroundWork
{
    private static Counter _running = new();

    /// <summary>Counts the task until it ends. The task may need the game thread, but it must not wait for a frame.</summary>
    public static async Task Track(Task work)
    {
        var running = _running;
        Interlocked.Increment(ref running.Count);
        try
        {
            await work;
        }
        finally
        {
            Interlocked.Decrement(ref running.Count);
        }
    }

    /// <inheritdoc cref="Track(Task)"/>
    public static async Task<T> Track<T>(Task<T> work)
    {
        await Track((Task)work);
        return await work;
    }

    /// <summary>Blocks the game thread and runs its continuations until all tracked work has ended. Returns false on a timeout.</summary>
    public static bool Finish(TimeSpan timeout)
    {
        var start = Stopwatch.GetTimestamp();
        while (true)
        {
            MainThread.RunPosted();
            if (Volatile.Read(ref _running.Count) == 0) return true;
            if (Stopwatch.GetElapsedTime(start) > timeout) return false;
            MainThread.WaitForPost(TimeSpan.FromMilliseconds(10));
        }
    }

    /// <summary>Work of an earlier run never ends, because its continuations are dropped.</summary>
    internal static void Reset() => _running = new Counter();

    private sealed class Counter
    {
        public int Count;
    }
}
