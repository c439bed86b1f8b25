using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Analytics;
using Tarnwick.Analytics.AnalyticsEventContexts;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Economy.Items.Vehicles;

namespace Tarnwick.Economy;

/// <summary>
/// Upgrades tools, gear and vehicles. The server's reply patches the item like any other inventory update, so the item
/// has its new level and has raised <see cref="IEquipmentEntity.OnUpgrade"/> by the time a call returns.
/// </summary>
public sealed class ItemUpgradeService(ItemUpgradeRepository repository, Inventory inventory, IAnalytics analytics)
{
    /// <summary>Returns the countdown after which the upgrade can be claimed, or null when it took effect at once.</summary>
    public Task<Timer?> StartAsync(IEquipmentEntity item, CancellationToken canceller) => repository.StartAsync(item, canceller);

    public Task ClaimAsync(IEquipmentEntity item, CancellationToken canceller) => inventory.PayAsync([], () => repository.ClaimAsync(item, canceller));

    /// <summary>Boosts a piece. The burned pieces leave the inventory only when the server agrees.</summary>
    public Task UpgradeAsync(EquipmentItemEntity item, IReadOnlyCollection<EquipmentItemEntity> burnedItems, CancellationToken canceller) =>
        inventory.PayAsync([], () => repository.UpgradeAsync(item, burnedItems, canceller));

    /// <summary>Pays for the vehicle's next level or star.</summary>
    public async Task UpgradeAsync(VehicleItemEntity vehicle, CancellationToken canceller)
    {
        var regular = vehicle.RegularLevelUpgrade;
        await inventory.PayAsync(vehicle.UpgradeCost, () => StartAsync(vehicle, canceller));
        if (regular) analytics.Send(new CarUpgradeAnalyticsEventContext(vehicle.Id.Value, vehicle.Level));
    }
}
