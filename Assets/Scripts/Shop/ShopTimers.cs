using System;
using Corvane.Tickwell.Timers;
using Tarnwick.Core.Timers;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Shop;

/// <summary>
/// Makes the countdowns of offers, modules and catalogues. They use the same id period after period, so a countdown that
/// has ended is dropped to make room for the next one.
/// </summary>
public sealed class ShopTimers(Supervisor supervisor, TimerRepository timerRepository)
{
    /// <summary>Raised with the id of a countdown from <see cref="Follow"/> or <see cref="Start"/> that has ended.</summary>
    public event Action<string>? OnEnded;

    /// <summary>Returns the countdown of a server timer. The current one is kept while it runs.</summary>
    public Timer? Follow(string? timerId, Timer? current)
    {
        if (string.IsNullOrEmpty(timerId)) return null;
        if (current is { Completed: false }) return current;
        Drop(timerId);
        return timerRepository.Get(new TimerId(timerId)) is { } timer ? Watch(timer) : null;
    }

    /// <summary>Starts a countdown at once, in place of any other with that id.</summary>
    public Timer Start(string id, int seconds)
    {
        Drop(id);
        return Watch(supervisor.Create(new TimerId(id), seconds));
    }

    private void Drop(string id)
    {
        if (supervisor.TryGet(id, out var timer)) supervisor.Dispose(timer);
    }

    private Timer Watch(Timer timer)
    {
        timer.OnCompleted += () =>
        {
            timerRepository.Remove(timer.Id);
            OnEnded.TryInvoke(timer.Id.Value);
        };
        return timer;
    }
}
