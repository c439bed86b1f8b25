using System;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Tickwell;
using Tarnwick.Businesses.Components;
using Tarnwick.Economy;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Businesses;

public readonly record struct BusinessComponentUpgradedEventArgs(BusinessEntity Business, BusinessComponentEntity Component);

/// <summary>What scenes and popups do with businesses. The callers check the requirements; a refusal is thrown as an RpcException.</summary>
public sealed class BusinessService(BusinessRepository repository, Inventory inventory, ISatellite satellite)
{
    /// <summary>A timed upgrade has started.</summary>
    public event Action<BusinessEntity>? OnUpgrade;

    public event Action<BusinessEntity>? OnUpgradeInstant;

    /// <summary>A business has reached its next level, after a timer or at once.</summary>
    public event Action<BusinessEntity>? OnUpgradeCompleted;

    public event Action<BusinessComponentUpgradedEventArgs>? OnComponentUpgraded;
    public event Action<BusinessEntity>? OnSafeClaim;

    public BusinessEntity[] Get() => repository.Get();

    public Task UnlockAsync(BusinessEntity business, CancellationToken canceller) => repository.UnlockAsync(business, canceller);

    public async Task UpgradeAsync(BusinessEntity business, CancellationToken canceller)
    {
        business.Upgrade(await inventory.PayAsync(business.NextUpgrade?.Cost ?? [], () => repository.UpgradeAsync(business, canceller)));
        OnUpgrade.TryInvoke(business);
    }

    public async Task UpgradeInstantAsync(BusinessEntity business, CancellationToken canceller)
    {
        await inventory.PayAsync(business.NextUpgrade?.Cost ?? [], () => repository.UpgradeInstantAsync(business, canceller));
        business.Safe.Claim(satellite.Time);
        business.UpgradeInstant();
        OnUpgradeInstant.TryInvoke(business);
        OnUpgradeCompleted.TryInvoke(business);
    }

    public async Task CompleteUpgradeAsync(BusinessEntity business, CancellationToken canceller)
    {
        await repository.CompleteAsync(business, canceller);
        if (business.UpgradeTimer is not null) business.CompleteUpgrade();
        business.Safe.Claim(satellite.Time);
        OnUpgradeCompleted.TryInvoke(business);
    }

    public async Task ComponentUpgradeAsync(BusinessEntity business, BusinessComponentEntity component, CancellationToken canceller)
    {
        await inventory.PayAsync(component.UpgradeCost, () => repository.ComponentUpgradeAsync(business, component, canceller));
        business.Safe.Claim(satellite.Time);
        component.Upgrade();
        OnComponentUpgraded.TryInvoke(new BusinessComponentUpgradedEventArgs(business, component));
    }

    public async Task ClaimAsync(BusinessEntity business, CancellationToken canceller)
    {
        await repository.ClaimAsync(business, canceller);
        business.Safe.Claim(satellite.Time);
        OnSafeClaim.TryInvoke(business);
    }
}
