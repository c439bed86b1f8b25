using System;
using System.Threading;

namespace Workbench;

/// <summary>The wall clock that game and server share. It starts at the real time and then moves only when it is told to.</summary>
public sealed class SimulatedClock : TimeProvider
{
    private readonly Lock _adding = new();
    private volatile SimulatedTimer[] _timers = [];

    // The server counts in whole seconds. Starting on one makes every run round the same way.
    private long _ticks = DateTime.UtcNow.Ticks / TimeSpan.TicksPerSecond * TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => new(Interlocked.Read(ref _ticks), TimeSpan.Zero);

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new SimulatedTimer(this, () => callback(state));
        timer.Change(dueTime, period);
        lock (_adding) _timers = [.. _timers, timer];
        return timer;
    }

    public void Advance(TimeSpan time)
    {
        Interlocked.Add(ref _ticks, time.Ticks);
        foreach (var timer in _timers) timer.FireIfDue();
    }
}
