/*
 * Joins the OnTimersUpdated events of the given systems into the one event OnUpdateRequired, which
 * TimerSystem listens to, so TimerSystem need not know who reports timers.
 */
using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.Server.Timers.Payloads;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.Timers;

/// <summary>Gathers the timers that any server system hears of.</summary>
public sealed class TimerUpdateWatcher(ITimerUpdateSystem[] systems) : IInitialize, IDisposable
{
    public event Action<IReadOnlyDictionary<string, TimerPayload>>? OnUpdateRequired;

    public void Initialize()
    {
        foreach (var system in systems) system.OnTimersUpdated += Update;
    }

    /// <summary>
    /// Takes off what Initialize has added; otherwise the systems would keep calling this watcher.
    /// </summary>
    public void Dispose()
    {
        foreach (var system in systems) system.OnTimersUpdated -= Update;
    }

    public void Update(IReadOnlyDictionary<string, TimerPayload> timers) => OnUpdateRequired.TryInvoke(timers);
}
