/*
 * Runs each change of the workshop as a server request first and applies it to the entity once the
 * reply is in. Crafts, claims and upgrades go through ChangeAsync, which pays the cost and starts
 * a refresh if the request fails with an RpcException. A refresh can patch the entity while a
 * request is awaited, so claims and upgrades check that the state is still the one they began
 * with.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Core;
using Tarnwick.Core.Timers;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Features;
using Tarnwick.Utility;
using Utility.Exceptions;

namespace Tarnwick.Workshops;

/// <summary>Unlocks and upgrades the workshop, and starts and claims its crafts.</summary>
public sealed class WorkshopService(
    WorkshopRepository repository, FeatureService features, Inventory inventory, TimerRepository timers, CancellationToken sessionCanceller)
{
    public WorkshopEntity Get() => repository.Get();

    /// <summary>Tells whether experience, cost and businesses all allow the next level.</summary>
    public bool UpgradeAvailable() =>
        Get() is { UpgradeAvailable: true, CurrentUpgrade: var level } && inventory.Enough(level.Cost) && level.RequiredBusinesses.All(need => need.Completed);

    public async Task UnlockAsync(CancellationToken canceller)
    {
        await features.UnlockAsync(FeatureConstants.WORKSHOP, canceller);
        // Comes before Unlock, so that listeners of OnUnlocked find the server's level and slots.
        // The patch may already set Unlocked, but only Unlock raises the event.
        await RefreshAsync(canceller);
        Get().Unlock();
    }

    public async Task<WorkshopWorkspaceEntity> MakeAsync(WorkshopMakeRequest request, CancellationToken canceller)
    {
        var workspace = Get().GetAvailableWorkspace() ?? throw new InvalidOperationException("The workshop has no free workspace");
        // A second call made during the await skips this slot and takes another.
        workspace.Reserved = true;
        try
        {
            var cost = ItemContainer.Create(request.Recipe.Input, request.Amount);
            // Start needs the timer from the reply, so a failed request starts nothing here.
            await ChangeAsync(cost, async () => workspace.Start(request, await repository.MakeAsync(workspace, request, canceller)));
            return workspace;
        }
        finally
        {
            // Runs after a failure too; otherwise the slot would stay unavailable.
            workspace.Reserved = false;
        }
    }

    public async Task<Reward> ClaimAsync(WorkshopWorkspaceEntity workspace, CancellationToken canceller)
    {
        var timer = workspace.Timer ?? throw new InvalidOperationException($"The workspace {workspace.Id} has nothing to claim");
        Reward reward = null!;
        // A claim costs nothing, but it needs the refresh after a lost reply.
        await ChangeAsync([], async () => reward = await repository.ClaimAsync(workspace, canceller));

        // Another caller may have shared this claim.
        if (workspace.Timer != timer) return reward;

        timers.Remove(timer.Id);
        // This empties the slot, so a second caller with the same timer returns above and the
        // experience is earned once.
        workspace.Claim();
        return reward;
    }

    /// <summary>The caller checks <see cref="UpgradeAvailable"/> first.</summary>
    public async Task UpgradeAsync(CancellationToken canceller)
    {
        var (workshop, level) = (Get(), Get().Level);
        await ChangeAsync(workshop.CurrentUpgrade.Cost, () => repository.UpgradeAsync(canceller));
        // If a refresh already took the entity from level 2 to 3 during the await, another Upgrade
        // would make it 4.
        if (workshop.Level == level) workshop.Upgrade();
    }

    public Task RefreshAsync(CancellationToken canceller) => repository.RefreshAsync(canceller);

    /// <summary>
    /// The refresh isn't awaited and runs under the session's token, so cancelling the caller's
    /// request doesn't stop it. The exception still reaches the caller.
    /// </summary>
    private async Task ChangeAsync(IEnumerable<ItemContainer> cost, Func<Task> call)
    {
        try
        {
            await inventory.PayAsync(cost, call);
        }
        catch (RpcException)
        {
            // The server may have acted although its reply was lost.
            Retry.UntilDone(RefreshAsync, sessionCanceller).Forget();
            throw;
        }
    }
}
