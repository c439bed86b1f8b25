using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Core;
using Tarnwick.Utility;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.IntervalReward;

/// <summary>Loads, starts and claims the interval rewards, and asks the server again whenever a new day is due.</summary>
public sealed class IntervalRewardService(ILogger logger, IntervalRewardRepository repository, CancellationToken sessionCanceller) : IInitialize, IDisposable
{
    private readonly List<IntervalRewardEntity> _active = [];
    private readonly Dictionary<string, IntervalRewardEntity> _inactive = [];
    private Task _loading = Task.CompletedTask;

    public event Action? OnInitialized;

    /// <summary>A reward is active: it was loaded as started, or it has started now.</summary>
    public event Action<IntervalRewardEntity>? OnStarted;

    public bool Initialized { get; private set; }

    /// <summary>Completed rewards stay in this list.</summary>
    public IReadOnlyList<IntervalRewardEntity> ActiveRewards => [.. _active];

    public void Initialize() => (_loading = Retry.UntilDone(LoadAsync, sessionCanceller)).Forget();

    public void Dispose() => _active.ForEach(entity => entity.Dispose());

    /// <summary>The story asks only once, so this waits for the load and repeats a failed call.</summary>
    public async Task StartDailyReward(string id, bool mayBeActive = false)
    {
        await _loading;
        if (_inactive.Remove(id, out var entity))
        {
            await Retry.UntilDone(token => repository.StartAsync(entity, token), sessionCanceller);
            Activate(entity);
        }
        else if (!mayBeActive || !_active.Exists(reward => reward.Id == id))
            logger.Error($"[IntervalRewardService] Failed to retrieve inactive reward with ID '{id}'. The reward may not exist or is not currently inactive.");
    }

    /// <summary>Claims all days that are available.</summary>
    public Task Claim(IntervalRewardEntity entity, CancellationToken canceller) => repository.ClaimAsync(entity, canceller);

    private async Task LoadAsync(CancellationToken canceller)
    {
        foreach (var entity in await repository.GetAllAsync(canceller))
        {
            if (entity.Started) Activate(entity);
            else _inactive.Add(entity.Id, entity);
        }
        Initialized = true;
        OnInitialized.TryInvoke();
    }

    private void Activate(IntervalRewardEntity entity)
    {
        _active.Add(entity);
        entity.OnTimerEnd += Refresh;
        OnStarted.TryInvoke(entity);
    }

    private void Refresh(IntervalRewardEntity entity) => Retry.UntilDone(token => repository.RefreshEntityAsync(entity, token), sessionCanceller).Forget();
}
