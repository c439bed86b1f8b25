using System;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Core;
using Tarnwick.Core.Timers;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Utility;
using Utility.Exceptions;

namespace Tarnwick.Interactions.Stations.Strategies;

/// <summary>Runs the upgrades of the player's tool at a bench.</summary>
public sealed class StationItemUpgradeService(
    StationEntity station, ItemUpgradeService upgrades, ItemUpgradeRepository repository, Inventory inventory, TimerRepository timers)
    : IStationService, IInitialize, IDisposable
{
    private ToolItemEntity Tool => field ??= (ToolItemEntity)inventory.Get(station.Recipes[0].Output.Items[0])!;

    public void Initialize()
    {
        Tool.OnUpgrade += OnUpgraded;
        if (!repository.TryGetToolUpgrade(out _) && station.InProgress) station.Claim();
        ShowRunningJob();
    }

    public void Dispose() => Tool.OnUpgrade -= OnUpgraded;

    public async Task MakeAsync(IStationMakeRequest request, CancellationToken canceller)
    {
        try
        {
            await inventory.PayAsync(request.Recipe.Input, () => upgrades.StartAsync(Tool, canceller));
            ShowRunningJob();
        }
        catch (RpcException)
        {
            FindLostJobAsync(canceller).Forget();
            throw;
        }
    }

    public Task ClaimAsync(CancellationToken canceller) => upgrades.ClaimAsync(Tool, canceller);

    /// <summary>The server may have started the upgrade although its reply was lost.</summary>
    private async Task FindLostJobAsync(CancellationToken canceller)
    {
        await Retry.UntilDone(timers.RefreshAsync, canceller);
        ShowRunningJob();
    }

    private void ShowRunningJob()
    {
        if (!station.InProgress && repository.TryGetToolUpgrade(out var timer)) station.Start(timer, new Reward(Tool), 1);
    }

    /// <summary>The new level ends the job, whether the claim's reply brought it or the inventory was read again after a lost reply.</summary>
    private void OnUpgraded(IEquipmentEntity tool)
    {
        if (station.Timer is not { } timer) return;

        timers.Remove(timer.Id);
        station.Claim();
    }
}
