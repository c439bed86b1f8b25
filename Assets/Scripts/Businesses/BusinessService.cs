/*
 * Sends a player's actions on a business through the repository and announces the results through
 * entity methods and events. Upgrades, component upgrades and claims go through ChangeAsync, which
 * hands the cost and the call to the inventory and, on an RpcException, starts CatchUpAsync and
 * passes the exception on. The catch-up uses the same announcing helpers as a successful call, so
 * listeners need not tell the two paths apart.
 */
using System;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Tickwell;
using Engine;
using Tarnwick.Businesses.Components;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Utility;
using Tarnwick.Utility.Extensions;
using Utility.Exceptions;

namespace Tarnwick.Businesses;

public readonly record struct BusinessComponentUpgradedEventArgs(BusinessEntity Business, BusinessComponentEntity Component);

/// <summary>What scenes and popups do with businesses. The callers check the requirements; a refusal is thrown as an RpcException.</summary>
public sealed class BusinessService(BusinessRepository repository, Inventory inventory, ISatellite satellite, CancellationToken session)
{
    /// <summary>A timed upgrade has started.</summary>
    public event Action<BusinessEntity>? OnUpgrade;

    /// <summary>
    /// OnUpgradeCompleted follows at once, so a handler on both events is called twice for one
    /// upgrade.
    /// </summary>
    public event Action<BusinessEntity>? OnUpgradeInstant;

    /// <summary>A business has reached its next level, after a timer or at once.</summary>
    public event Action<BusinessEntity>? OnUpgradeCompleted;

    public event Action<BusinessComponentUpgradedEventArgs>? OnComponentUpgraded;
    /// <summary>
    /// ClaimAsync raises it after recomputing the safe, so handlers already read the new Yield.
    /// </summary>
    public event Action<BusinessEntity>? OnSafeClaim;

    public BusinessEntity[] Get() => repository.Get();

    public Task UnlockAsync(BusinessEntity business, CancellationToken canceller) => repository.UnlockAsync(business, canceller);

    /// <summary>
    /// The cost is read before the call starts, while NextUpgrade still describes the level being
    /// bought. Without a next upgrade it is empty.
    /// </summary>
    public Task UpgradeAsync(BusinessEntity business, CancellationToken canceller) =>
        ChangeAsync(business, business.NextUpgrade?.Cost ?? [], async () => StartUpgrade(business, await repository.UpgradeAsync(business, canceller)));

    public async Task UpgradeInstantAsync(BusinessEntity business, CancellationToken canceller)
    {
        await ChangeAsync(business, business.NextUpgrade?.Cost ?? [], () => repository.UpgradeInstantAsync(business, canceller));
        business.Safe.Claim(satellite.Time);
        AnnounceInstantUpgrade(business);
    }

    public async Task CompleteUpgradeAsync(BusinessEntity business, CancellationToken canceller)
    {
        await repository.CompleteAsync(business, canceller);
        // The timer is read after the await, so CompleteUpgrade is skipped if none is set by then.
        // The event follows either way.
        if (business.UpgradeTimer is not null) business.CompleteUpgrade();
        business.Safe.Claim(satellite.Time);
        OnUpgradeCompleted.TryInvoke(business);
    }

    public async Task ComponentUpgradeAsync(BusinessEntity business, BusinessComponentEntity component, CancellationToken canceller)
    {
        await ChangeAsync(business, component.UpgradeCost, () => repository.ComponentUpgradeAsync(business, component, canceller));
        business.Safe.Claim(satellite.Time);
        AnnounceUpgrade(component);
    }

    public async Task ClaimAsync(BusinessEntity business, CancellationToken canceller)
    {
        await ChangeAsync(business, [], () => repository.ClaimAsync(business, canceller));
        business.Safe.Claim(satellite.Time);
        OnSafeClaim.TryInvoke(business);
    }

    private async Task ChangeAsync(BusinessEntity business, ItemContainer[] cost, Func<Task> call)
    {
        try
        {
            await inventory.PayAsync(cost, call);
        }
        catch (RpcException)
        {
            // It isn't awaited, so the caller gets the refusal without waiting for the refresh.
            // Exceptions of other types start no catch-up.
            CatchUpAsync(business).Forget();
            throw;
        }
    }

    /// <summary>
    /// The server may have acted although its reply was lost. So this reads the business again, compares it with what the
    /// game knew, and announces each difference as the reply would have done.
    /// </summary>
    private async Task CatchUpAsync(BusinessEntity business)
    {
        // The session's token is used instead of the caller's, so cancelling the failed action
        // doesn't cancel the catch-up.
        await Retry.UntilDone(repository.RefreshAsync, session);
        var knownLevel = business.Level;
        // ToArray copies the levels now. A lazy query would read them only after CatchUp, and no
        // component would seem to have risen.
        var knownComponents = business.Components.Values.Select(component => (Component: component, component.Level)).ToArray();

        var upgradeTimer = repository.CatchUp(business);
        business.Safe.Claim(satellite.Time);
        // A component that went from level 3 to 5 is announced once, not once for each level.
        foreach (var (component, _) in knownComponents.Where(known => known.Component.Level > known.Level)) AnnounceUpgrade(component);

        // An upgrade that the game knows of is announced when its timer ends.
        if (business.UpgradeTimer is not null) return;
        // Both lines can apply, when one upgrade is done and another is running. The finished one
        // is then announced first.
        if (business.Level > knownLevel) AnnounceInstantUpgrade(business);
        if (upgradeTimer is not null) StartUpgrade(business, upgradeTimer);
    }

    private void StartUpgrade(BusinessEntity business, Timer? timer)
    {
        // A timer that the business already has is skipped, so OnUpgrade isn't raised again for
        // the same upgrade. A null timer goes through.
        if (timer is not null && timer == business.UpgradeTimer) return;
        business.Upgrade(timer);
        OnUpgrade.TryInvoke(business);
    }

    private void AnnounceInstantUpgrade(BusinessEntity business)
    {
        business.UpgradeInstant();
        OnUpgradeInstant.TryInvoke(business);
        OnUpgradeCompleted.TryInvoke(business);
    }

    private void AnnounceUpgrade(BusinessComponentEntity component)
    {
        component.Upgrade();
        OnComponentUpgraded.TryInvoke(new BusinessComponentUpgradedEventArgs(component.Business, component));
    }
}
