using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Currencies;
using Tarnwick.Economy.Items.Resources;
using Tarnwick.Objectives;
using Tarnwick.Players;
using Tarnwick.Server.Worlds;
using Tarnwick.Worlds;
using Tarnwick.Worlds.Locations.Heists;
using Tarnwick.Worlds.Locations.Raids;
using Tarnwick.Worlds.Locations.Riots;
using Utility.Exceptions;

namespace Tarnwick.Levels;

/// <summary>Leads one run from its start to the map: it watches the clock, the player's life and the objectives, and reports the result.</summary>
public sealed class CityLevelService(
    ICityLevelEntity run, Supervisor supervisor, PlayerSpawner playerSpawner, WorldManager worldManager, ChapterLevel town,
    WorldService worldService, ObjectiveService objectiveService, UnclaimedRun unclaimedRun,
    CancellationToken sessionCanceller, [Id(LevelInstaller.ALARM_CTS_ID)] CancellationTokenSource? alarm = null) : IInitialize, IDisposable
{
    // Null until the server has accepted the result.
    private List<ObjectiveEntity>? _unclaimed;

    // The result was sent without an answer, so the server may count a heist as won that is still open on the map.
    private bool _inDoubt;

    public ICityLevelEntity Entity => run;

    public void Initialize()
    {
        run.Timer?.OnCompleted += OnTimeUp;
        if (alarm is not null) RaiseAlarmLater(alarm.Token).Forget();
        playerSpawner.OnDied += OnDied;
        foreach (var objective in run.ObjectiveEntities)
        {
            objective.Reset();
            objective.OnCompleted += OnObjectiveCompleted;
        }
        run.Start();
        // The timer already ran while the scene was loading.
        if (run.Timer is { Completed: true }) OnTimeUp();
    }

    public void Dispose()
    {
        StopClock();
        playerSpawner.OnDied -= OnDied;
        foreach (var objective in run.ObjectiveEntities) objective.OnCompleted -= OnObjectiveCompleted;
    }

    /// <summary>Adds as much of a node's resources and currencies to the loot as the trunk holds.</summary>
    public void Track(ItemContainer[] items)
    {
        foreach (var line in items)
        {
            if (line.Item is not (ResourceItemEntity or CurrencyItemEntity)) continue;
            var amount = RunRules.Fitting(line.Amount, line.Item.Weight, run.Capacity, run.CollectedItemWeight);
            if (amount > 0) run.AddCollectedItem(line.Item, amount);
        }
    }

    public void Finish()
    {
        if (run.Ended) return;
        StopClock();
        if (run.ObjectivesCompleted && run.Features.HasFlag(LevelFeatures.Saving)) unclaimedRun.Remember(run);
        run.Finish(run.ObjectivesCompleted ? CityLevelFinishReason.Completed : CityLevelFinishReason.Left);
    }

    public void Bust(CityLevelBustReason reason)
    {
        if (run.Ended) return;
        StopClock();
        run.Bust(reason);
    }

    /// <summary>Receives the loot, which for a failed run costs gold, and claims the objectives. Another call repeats only what has failed.</summary>
    public async Task CompleteAsync(bool bonus, CancellationToken canceller)
    {
        if (_unclaimed is null)
        {
            _inDoubt = true;
            await ReportAsync(bonus, boughtBack: !run.Succeeded, canceller);
            _inDoubt = false;
            _unclaimed = [.. run.ObjectiveEntities.Where(objective => run.Succeeded && objective.Type != ObjectiveType.PICKUP_NODE)];
        }
        await Task.WhenAll(_unclaimed.ToArray().Select(objective => ClaimAsync(objective, canceller)));
        if (_unclaimed is [var refused, ..]) throw new RpcException($"The objective {refused.Id} was not claimed");
        unclaimedRun.Forget();
    }

    /// <summary>Opens the map, and exchanges the run's level for the town behind it.</summary>
    public void Exit()
    {
        if (run.Exiting) return;
        run.Exit();
        var request = new WorldManagerOpenRequest(Refresh: run is RiotLevelEntity || _inDoubt, OnHidden: ReturnToTown, OnFailure: ReturnToTown);
        worldManager.OpenAsync(request, sessionCanceller).Forget();
    }

    private Task ReportAsync(bool bonus, bool boughtBack, CancellationToken canceller) => run.LocationId switch
    {
        HeistId heist => worldService.CompleteHeistAsync(heist, bonus, canceller, boughtBack),
        RaidId raid => worldService.CompleteRaidAsync(raid, bonus, canceller, boughtBack),
        RiotId riot => worldService.CompleteRiotAsync(riot, canceller, boughtBack),
        _ => throw new InvalidOperationException($"The run in {run.Id} has no location to report"),
    };

    private async Task ClaimAsync(ObjectiveEntity objective, CancellationToken canceller)
    {
        await objectiveService.Claim(objective, canceller);
        if (objective.Claimed) _unclaimed!.Remove(objective);
    }

    private void ReturnToTown()
    {
        if (!sessionCanceller.IsCancellationRequested) town.Load(onLoaded: null);
    }

    private async Task RaiseAlarmLater(CancellationToken canceller)
    {
        await Tasks.Delay(run.Duration, canceller, scaled: false);
        if (!run.Ended) run.TriggerAlarm();
    }

    private void StopClock()
    {
        if (alarm is { IsCancellationRequested: false }) alarm.Cancel();
        if (run.Timer is not { } timer) return;
        timer.OnCompleted -= OnTimeUp;
        supervisor.Dispose(timer);
    }

    private void OnTimeUp() => Bust(CityLevelBustReason.Timer);

    private void OnDied(Player player) => Bust(CityLevelBustReason.Death);

    private void OnObjectiveCompleted(ObjectiveEntity objective)
    {
        if (run.ObjectivesCompleted || run.Ended) return;
        run.CompleteObjective(objective);
        if (objective.Type == ObjectiveType.PICKUP_NODE) objectiveService.Claim(objective, sessionCanceller).Forget();
    }
}
