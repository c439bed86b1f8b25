using System;

namespace Engine;

/// <summary>The date and time of this machine. Read it here and not from <see cref="DateTime"/>, so that a test can simulate it.</summary>
public static class WallClock
{
    public static TimeProvider Source { get; set; } = TimeProvider.System;

    public static DateTime UtcNow => Source.GetUtcNow().UtcDateTime;
}
