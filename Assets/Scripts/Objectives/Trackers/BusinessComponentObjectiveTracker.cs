/*
 * Tracks the level of a business's components of the required kind, where the highest one is both
 * the measure of progress and the source of the needs. FindTarget collects them once from the
 * marked business, and the upgrade handlers then report each new level.
 */
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Businesses;
using Tarnwick.Businesses.Components;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Server.Objectives;

namespace Tarnwick.Objectives.Trackers;

/// <summary>Follows the components of one kind in the marked business. The highest of their levels counts.</summary>
public sealed class BusinessComponentObjectiveTracker(ObjectiveReporting reporting) : ObjectiveTracker(reporting)
{
    private List<BusinessComponentEntity> _components = [];

    /// <summary>
    /// Sorted anew on each read, so it follows upgrades. Levels 2, 4 and 3 give the component at 4,
    /// which completes an objective with MaxProgress 4.
    /// </summary>
    public BusinessComponentEntity? ActiveComponent => _components.OrderBy(component => component.Level).LastOrDefault();

    /// <summary>
    /// False without a component, because a comparison with null is false.
    /// </summary>
    public override bool Completed => ActiveComponent?.Level >= Objective.MaxProgress;

    public override IReadOnlyList<ItemContainer> Needs => ActiveComponent?.UpgradeCost ?? [];

    protected override void FindTarget(TrackedObjective objective)
    {
        var kind = Requirements<BusinessComponentObjectiveRequirementsPayload>().ComponentId;
        // With several marked businesses the last one counts. With none, the list is empty and
        // nothing is followed.
        _components = [.. objective.Find<Business>().LastOrDefault()?.Entity.Components.Values.Where(component => component.Id.RecordId == kind) ?? []];
        if (ActiveComponent is not { } highest) return;
        Follow(() =>
        {
            RaiseTo(highest.Level);
            foreach (var component in _components) WhileTracking.Add(() => component.OnUpgrade += OnUpgrade, () => component.OnUpgrade -= OnUpgrade);
        });
    }

    private void OnUpgrade(BusinessComponentEntity component)
    {
        RaiseTo(component.Level);
        TargetChanged();
    }
}
