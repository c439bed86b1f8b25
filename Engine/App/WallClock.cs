using System;

namespace Engine;

/// <summary>The date and time of this machine. Use it instead of <see cref="DateTime"/>, so that tests can simulate the time.</summary>
public static class WallClock
{
    public static TimeProvider Source { get; set; } = TimeProvider.System;

    public static DateTime UtcNow => Source.GetUtcNow().UtcDateTime;
}
