/*
 * A vehicle can appear before or after its level, so parking is tried at the start, when a
 * vehicle's object is equipped and when a level loads. Whichever comes last finds both and moves
 * the vehicle.
 */
using System;
using Engine;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Levels;

namespace Tarnwick.Pawns.Equipments;

/// <summary>Parks the pawn's vehicle where each level has a place for it.</summary>
public sealed class PawnVehicleHandler(PawnEquipment equipment, LevelManager levelManager) : IInitialize, IDisposable
{
    public void Initialize()
    {
        ParkInActiveLevel();
        equipment.OnChanged += OnEquipmentChanged;
        levelManager.OnLoaded += Park;
    }

    public void Dispose()
    {
        equipment.OnChanged -= OnEquipmentChanged;
        levelManager.OnLoaded -= Park;
    }

    private void OnEquipmentChanged(PawnEquipmentChangeArgs change)
    {
        if (change.Equipped is Vehicle) ParkInActiveLevel();
    }

    private void ParkInActiveLevel()
    {
        if (levelManager is { Loaded: true, Active: { } level }) Park(level);
    }

    private void Park(Level level)
    {
        // Without a vehicle object there is nothing to move yet; its OnChanged event brings it
        // here later.
        if (!equipment.TryGet<Vehicle>(PawnEquipmentSlot.Vehicle, out var vehicle)) return;
        var point = level.GetVehicleSpawnPoint(vehicle.Entity.Id.RecordId);
        vehicle.Teleport(point.Position, point.Rotation);
    }
}
