using System;
using System.Collections.Generic;
using Tarnwick.Server.Timers.Payloads;

namespace Tarnwick.Server.Timers;

/// <summary>A server system whose replies can start or change timers, by timer id.</summary>
public interface ITimerUpdateSystem
{
    event Action<IReadOnlyDictionary<string, TimerPayload>>? OnTimersUpdated;
}
