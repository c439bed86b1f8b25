using System;
using System.Threading.Tasks;
using Engine;

namespace Corvane.Tickwell;

/// <summary>The device's own clock, in UTC.</summary>
public sealed class LocalDateTimeProvider : IDateTimeProvider
{
    public DateTime Now => WallClock.UtcNow;

    public Task Sync() => Task.CompletedTask;
}
