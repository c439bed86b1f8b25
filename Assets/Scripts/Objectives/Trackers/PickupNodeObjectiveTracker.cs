using System;
using System.Linq;
using Tarnwick.Interactions.PickupNodes;

namespace Tarnwick.Objectives.Trackers;

/// <summary>
/// Pickups report their own progress through an <see cref="ObjectiveTrigger"/>. This only makes up for a report that was lost
/// because the game was closed just after a story pickup was saved, which would leave the player one pickup short for good.
/// </summary>
public sealed class PickupNodeObjectiveTracker(ObjectiveReporting reporting) : ObjectiveTracker(reporting)
{
    public override bool Completed => Objective.Completed;

    protected override void FindTarget(TrackedObjective objective) => Follow(() =>
    {
        var pickups = objective.Find<PickupNode>();
        // A marker on anything else shows the way to pickups that lie in another level, and those can't be counted from here.
        if (Objective.Catalogue == ObjectiveCatalogues.MAIN && pickups.Count == objective.Components.Count)
            RaiseTo(Objective.MaxProgress - pickups.Count(pickup => pickup.Available));
    });
}
