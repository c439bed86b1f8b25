using System.Linq;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.UIManagement.Items;
using static Workbench.Driver;

namespace Workbench;

/// <summary>Buys the next level or star of the van.</summary>
internal sealed class RaiseVehicle(VehicleItemEntity vehicle) : Errand
{
    public override Errand? First =>
        vehicle.UpgradeBusinessRequirements.Where(entry => vehicle.RegularLevelUpgrade && entry.UpgradeLevel == vehicle.Level)
            .SelectMany(entry => entry.BusinessUpgrade).FirstOrDefault(need => !need.Completed).Business is { } business
            ? new RaiseBusiness(business) : Supplies.For(vehicle.UpgradeCost);

    public override bool Press() => TryPress("CarUpgrade/*/Upgrade") || TryPress("Figure/Vehicle");

    public override void Go(Walker walker) => TryPress("Town/Gear");
}

/// <summary>Puts on a piece of gear.</summary>
internal sealed class Wear(EquipmentItemEntity piece) : Errand
{
    /// <summary>The strongest piece that lies in the bag while a weaker one, or none, is worn in its place.</summary>
    public static EquipmentItemEntity? Better
    {
        get
        {
            var gear = Get<OwnedGear>();
            return gear.Spare.Where(spare => gear.Worn.All(worn => worn.Slot != spare.Slot || worn.Power < spare.Power)).MaxBy(spare => spare.Power);
        }
    }

    public override bool Press() => TryPress("SelectedItem/*/Equip") || FindAll<ItemElement>("Inventory").Exists(cell => cell.ItemEntity == piece && TryPress(cell));

    public override void Go(Walker walker) => TryPress("Town/Gear");
}
