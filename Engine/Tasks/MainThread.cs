using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;

namespace Engine;

/// <summary>Runs continuations and posted work on the game thread.</summary>
public static class MainThread
{
    private static volatile Context _current = new();
    private static Thread? _thread;

    public static bool IsCurrent => _thread is null || Thread.CurrentThread == _thread;

    public static TaskScheduler Scheduler { get; private set; } = TaskScheduler.Default;

    /// <summary>Runs the work on the game thread, in the next frame or at its next task step.</summary>
    public static void Post(Action work) => _current.Post(static state => ((Action)state!)(), work);

    /// <summary>Makes the calling thread the game thread.</summary>
    internal static void Claim()
    {
        _thread = Thread.CurrentThread;
        SynchronizationContext.SetSynchronizationContext(_current);
        Scheduler = TaskScheduler.FromCurrentSynchronizationContext();
    }

    internal static void Release()
    {
        _thread = null;
        if (SynchronizationContext.Current == _current) SynchronizationContext.SetSynchronizationContext(null);
        // Unfinished work of an earlier run posts to the old context, so it never reaches the next run.
        _current = new Context();
    }

    internal static void RunPosted()
    {
        // A test runner may have installed a synchronisation context of its own.
        SynchronizationContext.SetSynchronizationContext(_current);
        _current.Run();
    }

    internal static void WaitForPost(TimeSpan timeout) => _current.Wait(timeout);

    private sealed class Context : SynchronizationContext
    {
        private readonly object _lock = new();
        private List<(SendOrPostCallback Call, object? State)> _posted = [];
        private List<(SendOrPostCallback Call, object? State)> _running = [];

        public override void Post(SendOrPostCallback d, object? state)
        {
            lock (_lock)
            {
                _posted.Add((d, state));
                Monitor.Pulse(_lock);
            }
        }

        public void Wait(TimeSpan timeout)
        {
            lock (_lock)
                if (_posted.Count == 0) Monitor.Wait(_lock, timeout);
        }

        public override void Send(SendOrPostCallback d, object? state)
        {
            if (IsCurrent)
            {
                d(state);
                return;
            }
            using var done = new ManualResetEventSlim();
            Post(_ => { try { d(state); } finally { done.Set(); } }, null);
            done.Wait();
        }

        public override SynchronizationContext CreateCopy() => this;

        /// <summary>Runs what was posted, and what that posts in turn, until nothing is left.</summary>
        public void Run()
        {
            while (true)
            {
                lock (_lock)
                {
                    if (_posted.Count == 0) return;
                    (_posted, _running) = (_running, _posted);
                }
                var batch = _running;
                foreach (var (call, state) in batch)
                {
                    try
                    {
                        call(state);
                    }
                    catch (Exception failure)
                    {
                        Log.Exception(failure);
                    }
                }
                batch.Clear();
            }
        }
    }
}
