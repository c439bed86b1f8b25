/*
 * Derives the broken state of the vehicles in the inventory from their repair objectives.
 * Initialize checks the vehicles already there, and from then until Dispose, each added item and
 * each completed objective leads to a new check.
 */
using System;
using System.Linq;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Objectives;

namespace Tarnwick.Economy.Items.Vehicles;

/// <summary>Keeps a vehicle broken until the story has repaired it.</summary>
public sealed class VehicleRepairService(Inventory inventory, ObjectiveService objectives) : IInitialize, IDisposable
{
    public void Initialize()
    {
        InspectAll();
        inventory.Entity.OnAdded += Inspect;
        objectives.OnCompleted += OnObjectiveCompleted;
    }

    public void Dispose()
    {
        inventory.Entity.OnAdded -= Inspect;
        objectives.OnCompleted -= OnObjectiveCompleted;
    }

    private void OnObjectiveCompleted(ObjectiveEntity objective) => InspectAll();

    private void InspectAll()
    {
        foreach (var vehicle in inventory.Entity.Items.OfType<VehicleItemEntity>()) Inspect(vehicle);
    }

    private void Inspect(IItemEntity item)
    {
        // Only an objective that is found and incomplete breaks the vehicle. If Get returns null,
        // the pattern fails and the vehicle counts as intact.
        if (item is VehicleItemEntity { Repair: { } repair } vehicle) vehicle.SetBroken(objectives.Get(repair.Id) is { Completed: false });
    }
}
