using System;
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Core;
using Tarnwick.Server.IntervalReward.Payloads;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.IntervalReward;

public sealed class IntervalRewardDay(int id, Reward reward, IntervalRewardDayState state)
{
    /// <summary>The index of the day, from 0.</summary>
    public int Id => id;

    public Reward Reward => reward;
    public IntervalRewardDayState State { get; internal set; } = state;
}

/// <summary>A change of an interval reward. Members that are null stay as they are.</summary>
public readonly record struct IntervalRewardPatchPayload(
    bool? Started = null, IReadOnlyDictionary<int, IntervalRewardDayState>? Days = null, Timer? Timer = null);

/// <summary>A calendar of rewards, whose days open one after the other.</summary>
public sealed class IntervalRewardEntity(string id, bool started, IReadOnlyList<IntervalRewardDay> days) : IDisposable
{
    public event Action<IntervalRewardEntity>? OnTimerEnd;
    public event Action? OnUpdate;
    public event Action? OnCompleted;

    public string Id => id;
    public bool Started { get; private set; } = started;
    public IReadOnlyList<IntervalRewardDay> Days => days;

    /// <summary>Counts down to the next day.</summary>
    public Timer? Timer { get; private set; }

    public IEnumerable<IntervalRewardDay> AvailableDays => days.Where(day => day.State == IntervalRewardDayState.Available);
    public bool RewardAvailable => AvailableDays.Any();
    public bool Completed => days.All(day => day.State is IntervalRewardDayState.Claimed or IntervalRewardDayState.Missed);
    public bool AllRewardsUnlocked => days is not [.., { State: IntervalRewardDayState.Locked }];

    public void Patch(IntervalRewardPatchPayload patch)
    {
        if (patch.Timer is { } timer)
        {
            Timer?.OnCompleted -= OnTimerCompleted;
            Timer = timer;
            timer.OnCompleted += OnTimerCompleted;
        }
        // States only move forward, so that a late reply to a refresh can't reopen a claimed day.
        foreach (var day in days)
            if (patch.Days?.GetValueOrDefault(day.Id) is { } state && state > day.State) day.State = state;
        Started = patch.Started ?? Started;
        if (Completed) OnCompleted.TryInvoke();
        OnUpdate.TryInvoke();
    }

    public void Dispose() => Timer?.OnCompleted -= OnTimerCompleted;

    private void OnTimerCompleted() => OnTimerEnd.TryInvoke(this);
}
