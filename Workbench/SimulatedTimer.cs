/*
 * Fires a callback by the simulated clock: nothing runs by itself, since the clock's Advance calls
 * FireIfDue on the advancing thread.
 */
using System;
using System.Threading;
using System.Threading.Tasks;

namespace Workbench;

/// <summary>A timer of the <see cref="SimulatedClock"/>. However far the clock jumps, it fires once.</summary>
internal sealed class SimulatedTimer(SimulatedClock clock, Action fire) : ITimer
{
    private readonly Lock _gate = new();
    private DateTimeOffset? _due;
    private TimeSpan _period;

    public bool Change(TimeSpan dueTime, TimeSpan period)
    {
        // A negative due time, such as InfiniteTimeSpan, disarms the timer.
        lock (_gate) (_due, _period) = (dueTime < TimeSpan.Zero ? null : clock.GetUtcNow() + dueTime, period);
        return true;
    }

    public void FireIfDue()
    {
        lock (_gate)
        {
            var now = clock.GetUtcNow();
            if (_due is not { } due || now < due) return;
            // Set before firing, so that a Change made by the callback stands.
            _due = _period > TimeSpan.Zero ? now + _period : null;
            fire();
        }
    }

    public void Dispose() => Change(Timeout.InfiniteTimeSpan, default);

    public ValueTask DisposeAsync()
    {
        Dispose();
        return default;
    }
}
