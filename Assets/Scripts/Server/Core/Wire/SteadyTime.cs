using System;
using System.Threading;

namespace Tarnwick.Server.Core;

/// <summary>
/// Makes a clock that may be set into a time that never runs backwards: after the clock was ahead and is set right, the time
/// goes on from the latest that it showed, until the clock has passed that by itself. Game and server both count like this,
/// so they stay together.
/// </summary>
public sealed class SteadyTime
{
    private readonly Lock _lock = new();
    private DateTime _latest;
    private TimeSpan _lead;

    /// <summary>The latest time that was read, and how far it is ahead of the clock. A server keeps both for its next start.</summary>
    public (DateTime Latest, TimeSpan Lead) State
    {
        get
        {
            lock (_lock) return (_latest, _lead);
        }
    }

    public DateTime Read(DateTime clock)
    {
        lock (_lock)
        {
            if (clock >= _latest) _lead = TimeSpan.Zero;
            else if (clock + _lead < _latest) _lead = _latest - clock;
            return _latest = clock + _lead;
        }
    }

    /// <summary>Takes up a time that was kept, unless this one is further on.</summary>
    public void GoOnFrom(DateTime latest, TimeSpan lead)
    {
        lock (_lock)
        {
            if (latest > _latest) _latest = latest;
            if (lead > _lead) _lead = lead;
        }
    }
}
