using System;
using Corvane.Utility;

namespace Corvane.Tickwell.Timers;

/// <summary>
/// A countdown between two moments of the trusted time. It has no clock of its own: the supervisor that holds it completes it.
/// </summary>
public class Timer(TimerId id, DateTime startTime, DateTime endTime)
{
    public TimerId Id { get; } = id;
    public DateTime StartedAt { get; private set; } = startTime;
    public DateTime CompleteAt { get; private set; } = endTime;

    /// <summary>The time by which it ends later than players are told.</summary>
    public TimeSpan Margin { get; init; }

    /// <summary>Unset while the timer isn't completed.</summary>
    public DateTime CompletedAt { get; private set; }
    public bool Completed => CompletedAt.NotDefault();

    /// <summary>Forgets its subscribers once raised, as <see cref="OnCompleted"/> does.</summary>
    public event Action? OnStarted;
    public event Action<TimeSpan>? OnSkipped;
    public event Action? OnCompleted;
    public event Action? OnPatched;

    public void Start(DateTime startedAt)
    {
        StartedAt = startedAt;
        OnStarted?.Invoke();
        OnStarted = null;
    }

    public void Skip(TimeSpan duration)
    {
        CompleteAt -= duration;
        OnSkipped?.Invoke(duration);
    }

    public void Complete(DateTime completedAt)
    {
        CompletedAt = completedAt;
        OnCompleted?.Invoke();
        OnCompleted = null;
    }

    /// <summary>A completed timer runs again when its new end lies after its completion.</summary>
    public void Patch(DateTime startTime, DateTime endTime)
    {
        StartedAt = startTime;
        CompleteAt = endTime;
        if (Completed && CompleteAt > CompletedAt) CompletedAt = default;
        OnPatched?.Invoke();
    }
}
