/*
 * Hands the vehicle in the player's equipment to an upgrade screen, and reports whether there was
 * one.
 */
using Tarnwick.Core;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Players;

namespace Tarnwick.UIManagement.Screens.CarUpgrade;

/// <summary>Lets the developer keys open the upgrade screen for the player's vehicle.</summary>
public sealed class DebugVehicles(PlayerSpawner playerSpawner) : IDebugVehicles
{
    /// <summary>
    /// On false the screen is left untouched. The cast throws for a screen that is not this
    /// namespace's CarUpgradeScreen.
    /// </summary>
    public bool HandEquippedTo(UIScreen upgradeScreen)
    {
        if (playerSpawner.Player?.Pawn.Entity.Equipment is not { } equipment) return false;
        if (!equipment.TryGet<VehicleItemEntity>(PawnEquipmentSlot.Vehicle, out var vehicle)) return false;
        ((CarUpgradeScreen)upgradeScreen).VehicleEntity = vehicle;
        return true;
    }
}
