using System;
using Tarnwick.Server.Core;

namespace GameServer.Core;

/// <summary>The server's one source of time, which never runs backwards.</summary>
public sealed class Clock(TimeProvider source)
{
    private SteadyTime _time = new();
    private TimeSpan _moved;

    public DateTimeOffset UtcNow => new(_time.Read(source.GetUtcNow().UtcDateTime + _moved));

    /// <summary>Unix seconds.</summary>
    public long Now => UtcNow.ToUnixTimeSeconds();

    /// <summary>What a state file keeps, so that the time goes on from there at the next start.</summary>
    internal (DateTime Latest, TimeSpan Lead) State => _time.State;

    /// <summary>Moves the server's time only, so that it differs from the client's. A negative time moves it back.</summary>
    public void Advance(TimeSpan time)
    {
        _moved += time;
        if (time < TimeSpan.Zero) _time = new SteadyTime();
    }

    internal void GoOnFrom((DateTime Latest, TimeSpan Lead) kept) => _time.GoOnFrom(kept.Latest, kept.Lead);
}
