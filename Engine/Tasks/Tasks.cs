/*
 * Keeps pending waits in a list that Advance checks on each call, before it runs the work posted
 * to the game thread. NextFrame, Delay and WaitUntil differ only in the fields of the Wait that
 * they hand to Add. Its task ends in Advance, through TryEnd, or earlier when its token is
 * cancelled. The list has no lock, so waits must be created on the thread that calls Advance.
 */
using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;

namespace Engine;

/// <summary>Awaitable waits on the frame loop. They all resume on the game thread, in the task step of a frame.</summary>
public static class Tasks
{
    private static List<Wait> _waits = [];
    private static List<Wait> _checked = [];

    public static Task NextFrame(CancellationToken token = default) => Add(new Wait(token) { Frame = Time.Frame });

    public static Task Delay(float seconds, CancellationToken token = default, bool scaled = true)
    {
        if (seconds < 0) throw new ArgumentOutOfRangeException(nameof(seconds), seconds, "a delay is 0 or more");
        // With Time.Now at 2, a scaled delay of 0.5 ends in the first Advance that sees 2.5 or
        // more.
        return Add(new Wait(token) { Scaled = scaled, Until = (scaled ? Time.Now : Time.RealNow) + seconds, Timed = true, Frame = Time.Frame });
    }

    /// <summary>Checks the condition once per frame, but never during this call.</summary>
    public static Task WaitUntil(Func<bool> condition, CancellationToken token = default) =>
        Add(new Wait(token) { Condition = condition });

    /// <summary>Stops waiting for a task when the token is cancelled. The task itself keeps running.</summary>
    public static Task Attach(this Task task, CancellationToken token)
    {
        if (task.IsCompleted) return task;
        var wait = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        // The continuation gets no token, so it runs even after a cancellation; otherwise the
        // returned task would never end.
        task.WaitAsync(token).ContinueWith(wait.SetFromTask, CancellationToken.None, TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
        return wait.Task;
    }

    /// <inheritdoc cref="Attach(Task, CancellationToken)"/>
    public static Task<T> Attach<T>(this Task<T> task, CancellationToken token)
    {
        if (task.IsCompleted) return task;
        var wait = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        task.WaitAsync(token).ContinueWith(wait.SetFromTask, CancellationToken.None, TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
        return wait.Task;
    }

    /// <summary>Runs a task without awaiting it. Exceptions are logged, and cancellation is ignored.</summary>
    public static void Forget(this Task task) => _ = Watch(task);

    internal static void Advance()
    {
        // The lists swap so that a condition can start new waits during the loop: they go into the
        // other list and are first checked in the next Advance.
        if (_waits.Count > 0)
        {
            (_waits, _checked) = (_checked, _waits);
            foreach (var wait in _checked)
                if (!wait.TryEnd()) _waits.Add(wait);
            _checked.Clear();
        }
        // This comes after the checks, so game-thread code that awaits a wait ended above resumes
        // in this same call.
        MainThread.RunPosted();
    }

    internal static void Clear() => _waits.Clear();

    private static Task Add(Wait wait)
    {
        if (wait.Token.IsCancellationRequested) return Task.FromCanceled(wait.Token);
        wait.Watch();
        _waits.Add(wait);
        return wait.Source.Task;
    }

    private static async Task Watch(Task task)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception failure)
        {
            Log.Exception(failure);
        }
    }

    private sealed class Wait(CancellationToken token)
    {
        // The continuation must not run inside the call that cancels it.
        public readonly TaskCompletionSource Source = new(TaskCreationOptions.RunContinuationsAsynchronously);
        private CancellationTokenRegistration _watch;

        public CancellationToken Token => token;
        public Func<bool>? Condition { get; init; }
        public bool Timed { get; init; }
        public bool Scaled { get; init; }
        public double Until { get; init; }
        public int Frame { get; init; }

        public void Watch() => _watch = token.UnsafeRegister(static (state, cancelled) => ((Wait)state!).Source.TrySetCanceled(cancelled), this);

        public bool TryEnd()
        {
            // A wait cancelled by its token leaves the list here, without another call of its
            // condition.
            if (Source.Task.IsCompleted) return true;
            try
            {
                if (!Over()) return false;
                Source.TrySetResult();
            }
            catch (Exception failure)
            {
                // A condition that throws fails only its own task, and the loop in Advance goes
                // on.
                Source.TrySetException(failure);
            }
            // Without this, a long-lived token would keep a reference to each finished wait.
            _watch.Dispose();
            return true;
        }

        private bool Over()
        {
            if (Condition is not null) return Condition();
            if (Timed) return (Scaled ? Time.Now : Time.RealNow) >= Until;
            // A wait made in frame 7 ends once Time.Frame is 8, so another Advance in frame 7
            // leaves it pending.
            return Time.Frame > Frame;
        }
    }
}
