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
    private SteadyTime _time = new();

    /// <summary>In UTC.</summary>
    public DateTime Now => _time.Read(WallClock.UtcNow);

    /// <summary>Asks the server anew. One that doesn't tell its time leaves the device's own.</summary>
    public async Task Sync(CancellationToken canceller)
    {
        var time = new SteadyTime();
        try
        {
            await timerSystem.RefreshAsync(canceller);
            var server = timerSystem.CurrentTime.FromUnixTimestamp();
            if (timerSystem.CurrentTime != 0) time.GoOnFrom(server, server - WallClock.UtcNow);
        }
        catch (RpcException)
        {
            // Then the device's clock has to do.
        }
        _time = time;
    }
}
