/*
 * Improves the player's equipment and van with errands that work on the gear screens, and one that
 * draws new gear at the hut. GainPower chooses between them: wear something better, else boost a
 * worn piece, else get what a draw costs. Go opens the gear screen with a button instead of
 * walking, except in GainPower.
 */
using System.Linq;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Gacha;
using Tarnwick.Shop;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Items;
using Tarnwick.UIManagement.Screens.Boost;
using static Workbench.Driver;

namespace Workbench;

/// <summary>Buys the next level or star of the van.</summary>
internal sealed class RaiseVehicle(string id) : Errand
{
    /// <summary>
    /// Relies on the id being that of a vehicle in the inventory.
    /// </summary>
    private readonly VehicleItemEntity _vehicle = (VehicleItemEntity)Get<Inventory>().Entity.Find(id)!;

    /// <summary>
    /// Only entries for the present level count, and only for a regular level upgrade: at level 5,
    /// an entry for 6 is passed over. With no open need, Business is null and the cost comes next.
    /// </summary>
    public override Errand? First =>
        _vehicle.UpgradeBusinessRequirements.Where(entry => _vehicle.RegularLevelUpgrade && entry.UpgradeLevel == _vehicle.Level)
            .SelectMany(entry => entry.BusinessUpgrade).FirstOrDefault(need => !need.Completed).Business is { } business
            ? new RaiseBusiness(business) : Supplies.For(_vehicle.UpgradeCost);

    public override bool Press() => TryPress("CarUpgrade/*/Upgrade") || TryPress("Figure/Vehicle");

    public override void Go(Walker walker) => TryPress("Town/Gear");
}

/// <summary>Puts on a piece of gear.</summary>
internal sealed class Wear(EquipmentItemEntity piece) : Errand
{
    public override bool Press() =>
        TryPress("SelectedItem/*/Equip") || FindAll<ItemElement>("Inventory").Exists(cell => cell.ItemEntity == piece && TryPress(cell));

    public override void Go(Walker walker) => TryPress("Town/Gear");
}

/// <summary>Burns spare gear to raise the level of a piece that the player wears.</summary>
internal sealed class Boost(EquipmentItemEntity piece) : Errand
{
    /// <summary>The weakest worn piece that the spare gear can raise.</summary>
    public static EquipmentItemEntity? Candidate => Get<OwnedGear>().Worn.Where(Get<OwnedGear>().CanRaise).MinBy(worn => worn.Level);

    /// <summary>
    /// One press for each call: confirm a warning, else pick spare gear by a filter, then burn it
    /// on a later call once something is picked. CanRaise asks about the piece on the screen.
    /// </summary>
    public override bool Press() => Get<ScreenManager>().Active is BoostScreen { EquipmentItemEntityToBoost: var shown }
        ? TryPress("BoostScreenWarning/*/Continue") || (Get<OwnedGear>().CanRaise(shown) && TryPress(Picked ? "Footer/Burn" : Commonest))
        : TryPress("SelectedItem/*/Boost") || FindAll<ItemElement>("Figure").Exists(cell => cell.ItemEntity == piece && TryPress(cell));

    public override void Go(Walker walker) => TryPress("Town/Gear");

    private static bool Picked => Find<BoostScreenInventorySelection>().SelectedItems.Count > 0;

    /// <summary>
    /// Needs spare gear; of gains 10 and 50, it filters by the rarity of the 10.
    /// </summary>
    private static string Commonest => $"Filters/{Get<OwnedGear>().Spare.MinBy(spare => spare.ExperienceGain)!.Rarity!.Name}";
}

/// <summary>Wears the best that there is, boosts it with the rest, or else draws more gear at the owl's hut.</summary>
internal sealed class GainPower : Errand
{
    private const string Ticket = "offer-street-1";

    public override Errand? First =>
        Get<OwnedGear>().Better is { } piece ? new Wear(piece)
        : Boost.Candidate is { } worn ? new Boost(worn)
        : Supplies.For([Get<ShopOfferService>().GetOffer(new ShopOfferId(Ticket))!.Cost!]);

    /// <summary>
    /// Free is tried before the single draw.
    /// </summary>
    public override bool Press() =>
        TryPress("gacha-street/*/Free") || TryPress("gacha-street/*/Single") || TryPress("Canvas/Order");

    public override void Go(Walker walker) =>
        walker.ApproachZone(FindAll<GachaTraderInstaller>() is [var hut] ? hut : throw new DriverException("There is no gear to be had in the level."));
}
