/*
 * Waits for the wanted vehicle among the equipped items, then reports its level. Offer handles
 * both the items worn at the start and later equip events, keeps the first match and ignores
 * everything after it. Follow runs only from there, so until a match is found the tracker neither
 * starts nor completes.
 */
using System.Collections.Generic;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Server.Objectives;

namespace Tarnwick.Objectives.Trackers;

/// <summary>Follows the level of one vehicle, from the moment that the player has it equipped.</summary>
public sealed class VehicleObjectiveTracker(ObjectiveReporting reporting, EquipmentService equipment) : ObjectiveTracker(reporting)
{
    public VehicleItemEntity? Vehicle { get; private set; }

    public override bool Completed => Vehicle?.Level >= Objective.MaxProgress;

    public override IReadOnlyList<ItemContainer> Needs => Vehicle?.UpgradeCost ?? [];

    protected override void FindTarget(TrackedObjective objective)
    {
        WhileTracking.Add(() => equipment.OnEquipped += Offer, () => equipment.OnEquipped -= Offer);
        equipment.GetEquippedItems().ForEach(Offer);
    }

    private void Offer(IEquipmentEntity equipped)
    {
        if (Vehicle is not null || equipped is not VehicleItemEntity vehicle) return;
        if (vehicle.Id.RecordId != Requirements<VehicleObjectiveRequirementsPayload>().VehicleId) return;
        // Has to be set before Follow, because Completed reads the level from it.
        Vehicle = vehicle;
        Follow(() =>
        {
            Report();
            WhileTracking.Add(() => vehicle.OnLevelUpgraded += Report, () => vehicle.OnLevelUpgraded -= Report);
        });

        void Report() => RaiseTo(vehicle.Level);
    }
}
