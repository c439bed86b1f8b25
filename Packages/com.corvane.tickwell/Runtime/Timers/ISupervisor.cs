using System;
using System.Collections.Generic;

namespace Corvane.Tickwell.Timers;

/// <summary>Holds all countdowns and completes those that are due while the time can be trusted.</summary>
public interface ISupervisor
{
    /// <summary>In order of addition; follows every change.</summary>
    IReadOnlyList<Timer> Timers { get; }

    event Action<Timer>? OnCreated;
    event Action<Timer>? OnDisposed;

    /// <summary>The first timer with that id.</summary>
    Timer? Get(TimerId id);

    /// <summary>Adds a timer that starts now. Without an id it gets one of its own.</summary>
    /// <param name="id">May be one that another timer has.</param>
    /// <param name="duration">In seconds.</param>
    Timer Create(TimerId? id, int duration);

    void Add(Timer timer);

    void Skip(Timer timer, TimeSpan duration);

    void Complete(Timer timer);

    void Dispose(Timer timer);

    void DisposeAll();

    /// <summary>From 0 to 1; 1 once the timer is completed.</summary>
    float GetProgress(Timer timer);

    /// <summary>Never below zero.</summary>
    TimeSpan GetRemainingDuration(Timer timer);
}
