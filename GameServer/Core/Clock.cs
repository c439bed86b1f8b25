using System;
using System.Threading;

namespace GameServer.Core;

/// <summary>The one source of time. Tests move it.</summary>
public sealed class Clock
{
    long _ahead;

    public DateTimeOffset UtcNow => DateTimeOffset.UtcNow + TimeSpan.FromTicks(Interlocked.Read(ref _ahead));

    /// <summary>Unix seconds.</summary>
    public long Now => UtcNow.ToUnixTimeSeconds();

    public void Advance(TimeSpan time) => Interlocked.Add(ref _ahead, time.Ticks);
}
