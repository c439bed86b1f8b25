using System;
using System.Threading;

namespace GameServer.Core;

/// <summary>The server's one source of time.</summary>
public sealed class Clock(TimeProvider source)
{
    private long _ahead;

    public DateTimeOffset UtcNow => source.GetUtcNow() + TimeSpan.FromTicks(Interlocked.Read(ref _ahead));

    /// <summary>Unix seconds.</summary>
    public long Now => UtcNow.ToUnixTimeSeconds();

    /// <summary>Moves the server's time only, so that it differs from the client's.</summary>
    public void Advance(TimeSpan time) => Interlocked.Add(ref _ahead, time.Ticks);
}
