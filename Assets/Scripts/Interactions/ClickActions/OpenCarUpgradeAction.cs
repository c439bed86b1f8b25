/*
 * Leads from a press to the upgrade screen of the vehicle in the pawn's equipment, and keeps the
 * menu button in step with that vehicle. Vehicle is looked up afresh on each use, so no replaced
 * vehicle is held here. Starting subscribes to the equipment that the pawn has at that moment.
 */
using Engine;
using Tarnwick.Drone;
using Tarnwick.Drone.UI;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Players;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.UIManagement.Screens.CarUpgrade;

namespace Tarnwick.Interactions.ClickActions;

/// <summary>Opens the upgrade screen of the player's vehicle.</summary>
public sealed class OpenCarUpgradeAction : Component, IAction
{
    private Inventory _inventory = null!;
    private ScreenManager _screenManager = null!;
    private PlayerSpawner _playerSpawner = null!;
    private DroneManager _drone = null!;
    /// <summary>
    /// Kept so that Destroying unsubscribes from the same object that Starting subscribed to, even
    /// if the player has another pawn by then.
    /// </summary>
    private PawnEquipmentEntity? _equipment;

    [Authored] private InfoPopup? infoPopup;

    /// <summary>It is locked while the player has no vehicle that can be upgraded.</summary>
    [Authored] private BuildingMenuButton? buildingMenuButton;

    /// <summary>
    /// A missing player or pawn makes the chain null, and "is true" treats that like a failed
    /// lookup: no vehicle.
    /// </summary>
    private VehicleItemEntity? Vehicle =>
        _playerSpawner.Player?.Pawn?.Entity.Equipment.TryGet<VehicleItemEntity>(PawnEquipmentSlot.Vehicle, out var vehicle) is true ? vehicle : null;

    public void Construct(Inventory inventory, ScreenManager screenManager, PlayerSpawner playerSpawner, DroneManager drone) =>
        (_inventory, _screenManager, _playerSpawner, _drone) = (inventory, screenManager, playerSpawner, drone);

    public bool Upgradeable() => Vehicle is { Upgradable: true, MaxedOut: false } vehicle && _inventory.Enough(vehicle.UpgradeCost);

    /// <summary>
    /// Having no vehicle counts as maxed out.
    /// </summary>
    public bool MaxedOut() => Vehicle?.MaxedOut ?? true;

    [Callable]
    public void Execute()
    {
        // Returns before the vehicle is checked, so a press while the screen is open can't show
        // the message below.
        if (_screenManager.Active is CarUpgradeScreen) return;
        if (Vehicle is { Upgradable: true } vehicle && CarUpgradeScreen.TryOpen(_screenManager, vehicle))
            _drone.SelectableBuildingManager.DeselectActiveBuilding();
        else infoPopup?.Show("Repair Your Car");
    }

    protected override void Starting()
    {
        _equipment = _playerSpawner.Player?.Pawn?.Entity.Equipment;
        _equipment?.OnChanged += RefreshButton;
        // The handler ignores its argument, so a default one serves to set the button before the
        // first change.
        RefreshButton(default);
    }

    protected override void Destroying() => _equipment?.OnChanged -= RefreshButton;

    private void RefreshButton(PawnEquipmentEntityChangeArgs change) => buildingMenuButton?.Enable(Vehicle is { Upgradable: true });
}
