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

/// <summary>The server's time. Between two looks at the server, this device's clock goes on with it as the server's own does.</summary>
public sealed class ServerTimeProvider(TimerSystem timerSystem) : IObjectiveTimeProvider
{
    private static readonly TimeSpan OneSecond = TimeSpan.FromSeconds(1);

    private SteadyTime _time = new();

    /// <summary>How far a server on another machine is behind this device. It is zero or negative.</summary>
    private TimeSpan _lag;

    /// <summary>In UTC.</summary>
    public DateTime Now => _time.Read(WallClock.UtcNow + _lag);

    /// <summary>Asks the server anew. One that doesn't tell its time leaves the device's own.</summary>
    public async Task Sync(CancellationToken canceller)
    {
        var (time, lag) = (new SteadyTime(), TimeSpan.Zero);
        try
        {
            await timerSystem.RefreshAsync(canceller);
            var server = timerSystem.CurrentTime.FromUnixTimestamp();
            var lead = timerSystem.CurrentTime == 0 ? TimeSpan.Zero : server - WallClock.UtcNow;
            // The server tells whole seconds.
            if (lead < -OneSecond) lag = lead;
            else time.GoOnFrom(server, lead);
        }
        catch (RpcException)
        {
            // Then the device's clock has to do.
        }
        (_time, _lag) = (time, lag);
    }
}
