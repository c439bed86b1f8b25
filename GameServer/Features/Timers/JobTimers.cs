using System;
using System.Collections.Generic;
using GameServer.Core;
using Tarnwick.Server.Timers.Payloads;

namespace GameServer.Features.Timers;

/// <summary>The timers of everything that takes time. All kinds share one map, so their ids must differ.</summary>
internal sealed class JobTimers : IService
{
    public TimerPayload Start(Call call, string system, string id, long seconds)
    {
        var timer = new TimerPayload { System = system, Id = id, StartedAt = call.Now, CompleteAt = call.Now + Math.Max(1, seconds) };
        if (!All(call).TryAdd(id, timer)) throw new Refusal("This job already runs.");
        return timer;
    }

    public TimerPayload? Find(Call call, string id) => All(call).TryGetValue(id, out var timer) ? timer : null;

    /// <summary>Ends a job that is done: refuses while its timer runs, and deletes it.</summary>
    public void Finish(Call call, string id)
    {
        if (Find(call, id) is not { } timer || !IsOver(call, timer)) throw new Refusal("This job is not done yet.");
        All(call).Remove(id);
    }

    public static bool IsOver(Call call, TimerPayload timer) => timer.CompletedAt > 0 || timer.CompleteAt <= call.Now;

    public Dictionary<string, TimerPayload> All(Call call) => call.State<TimerState>().Timers;
}

internal sealed class TimerState : IPlayerState
{
    public static string Name => "timers";

    public Dictionary<string, TimerPayload> Timers { get; set; } = [];
}
