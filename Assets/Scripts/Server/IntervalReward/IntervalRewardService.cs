using System;
using System.Collections.Generic;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.IntervalReward;

// TODO: Interval rewards are not read from the server yet, so none is ever active.
public sealed class IntervalRewardService
{
    private readonly List<IntervalRewardEntity> _active = [];

    public event Action<IntervalRewardEntity>? OnStarted;

    public IReadOnlyList<IntervalRewardEntity> ActiveRewards => [.. _active];

    internal void Activate(IntervalRewardEntity reward)
    {
        _active.Add(reward);
        OnStarted.TryInvoke(reward);
    }
}

// TODO: The days and the timer are missing.
public sealed class IntervalRewardEntity(string id)
{
    public event Action? OnUpdate;

    public string Id => id;
    public bool Completed { get; private set; }
    public bool RewardAvailable { get; private set; }

    internal void Patch(bool rewardAvailable, bool completed)
    {
        (RewardAvailable, Completed) = (rewardAvailable, completed);
        OnUpdate.TryInvoke();
    }
}
