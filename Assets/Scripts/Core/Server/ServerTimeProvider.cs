using System;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Objectives;
using Corvane.Utility;
using Engine;
using Tarnwick.Server.Core;
using Tarnwick.Server.Timers;
using Utility.Exceptions;

namespace Tarnwick.Core.Server;

/// <summary>The server's time, as this device's clock and the difference between the two.</summary>
public sealed class ServerTimeProvider(TimerSystem timerSystem) : IObjectiveTimeProvider
{
    private TimeSpan _timeOffset;
    private SteadyTime _steady = new();

    /// <summary>In UTC.</summary>
    public DateTime Now => _steady.Read(WallClock.UtcNow + _timeOffset);

    /// <summary>Measures the difference anew. A server that doesn't tell its time leaves the device's own.</summary>
    public async Task Sync(CancellationToken canceller)
    {
        try
        {
            await timerSystem.RefreshAsync(canceller);
            _timeOffset = timerSystem.CurrentTime == 0
                ? TimeSpan.Zero
                : timerSystem.CurrentTime.FromUnixTimestamp() - WallClock.UtcNow;
        }
        catch (RpcException)
        {
            _timeOffset = TimeSpan.Zero;
        }
        _steady = new SteadyTime();
    }
}
