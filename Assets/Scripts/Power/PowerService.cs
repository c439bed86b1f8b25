/*
 * Sums power afresh at each call and tells listeners when the sum may have changed. The worn items
 * sit in a set that is filled at its first use and then follows the equip and unequip events,
 * while businesses are read from their service each time. Initialize listens to each item in the
 * set for upgrades, and Dispose lets go of those still in it.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Businesses;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Power;

public enum PowerCategory
{
    Equipment = 0,
    Vehicle = 1,
    Business = 2,
}

/// <summary>Adds up the power of the player's worn gear, his vehicle and his businesses. Tools never count.</summary>
public sealed class PowerService(EquipmentService equipmentService, BusinessService businessService) : IInitialize, IDisposable
{
    /// <summary>
    /// Null until first needed. It holds vehicles as well as gear, but no tools.
    /// </summary>
    private HashSet<IEquipmentEntity>? _equipped;

    public event Action? OnChanged;

    public int Total => Get(PowerCategory.Equipment) + Get(PowerCategory.Vehicle) + Get(PowerCategory.Business);

    // Other services may ask before this one is initialised.
    private HashSet<IEquipmentEntity> Equipped => _equipped ??= [.. equipmentService.GetEquippedItems().Where(item => item is not ToolItemEntity)];

    /// <summary>
    /// Vehicles are left out of the gear, or Total would count them twice. Business power is cast
    /// to int one by one, so fractions don't add up: 12.7 and 8.6 give 20, not 21.
    /// </summary>
    public int Get(PowerCategory category) => category switch
    {
        PowerCategory.Equipment => Equipped.Where(item => item is not VehicleItemEntity).Sum(item => item.Power),
        PowerCategory.Vehicle => Equipped.OfType<VehicleItemEntity>().Sum(vehicle => vehicle.Power),
        PowerCategory.Business => businessService.Get().Sum(business => (int)business.Stats.Power),
        _ => throw new ArgumentOutOfRangeException(nameof(category), category, null),
    };

    public void Initialize()
    {
        // Items that are in the set already would fail the Add in OnEquipped, so they are
        // subscribed here.
        foreach (var item in Equipped) item.OnUpgrade += OnItemUpgraded;
        equipmentService.OnEquipped += OnEquipped;
        equipmentService.OnUnequipped += OnUnequipped;
        businessService.OnUpgradeCompleted += OnBusinessUpgraded;
        businessService.OnComponentUpgraded += OnComponentUpgraded;
    }

    public void Dispose()
    {
        foreach (var item in Equipped) item.OnUpgrade -= OnItemUpgraded;
        equipmentService.OnEquipped -= OnEquipped;
        equipmentService.OnUnequipped -= OnUnequipped;
        businessService.OnUpgradeCompleted -= OnBusinessUpgraded;
        businessService.OnComponentUpgraded -= OnComponentUpgraded;
    }

    private void OnEquipped(IEquipmentEntity item)
    {
        // Add returns false for an item that is in the set, which keeps it from being subscribed
        // twice and raising OnChanged twice per upgrade.
        if (item is ToolItemEntity || !Equipped.Add(item)) return;
        item.OnUpgrade += OnItemUpgraded;
        OnChanged.TryInvoke();
    }

    private void OnUnequipped(IEquipmentEntity item)
    {
        // Tools end here too, as they are never in the set.
        if (!Equipped.Remove(item)) return;
        item.OnUpgrade -= OnItemUpgraded;
        OnChanged.TryInvoke();
    }

    private void OnItemUpgraded(IEquipmentEntity item) => OnChanged.TryInvoke();

    private void OnBusinessUpgraded(BusinessEntity business) => OnChanged.TryInvoke();

    private void OnComponentUpgraded(BusinessComponentUpgradedEventArgs args) => OnChanged.TryInvoke();
}
