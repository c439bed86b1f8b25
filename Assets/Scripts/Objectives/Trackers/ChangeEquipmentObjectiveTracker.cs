/*
 * Waits for the equipment service to report a piece put on, and keeps that in a flag because there
 * is no level or count to read it from.
 */
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;

namespace Tarnwick.Objectives.Trackers;

/// <summary>Completes when the player next puts anything on.</summary>
public sealed class ChangeEquipmentObjectiveTracker(ObjectiveReporting reporting, EquipmentService equipment) : ObjectiveTracker(reporting)
{
    private bool _equipped;

    public override bool Completed => _equipped;

    protected override void FindTarget(TrackedObjective objective) =>
        Follow(() => WhileTracking.Add(() => equipment.OnEquipped += OnEquipped, () => equipment.OnEquipped -= OnEquipped));

    private void OnEquipped(IEquipmentEntity piece)
    {
        // Set before Complete, so that code which it calls already reads Completed as true.
        _equipped = true;
        Complete();
    }
}
