using System;
using System.Threading.Tasks;

namespace Corvane.Tickwell;

/// <summary>The device's own clock, in UTC.</summary>
public sealed class LocalDateTimeProvider : IDateTimeProvider
{
    public DateTime Now => DateTime.UtcNow;

    public Task Sync() => Task.CompletedTask;
}
