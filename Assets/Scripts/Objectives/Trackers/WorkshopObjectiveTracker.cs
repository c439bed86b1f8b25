using System;
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Server.Objectives;
using Tarnwick.Workshops;

namespace Tarnwick.Objectives.Trackers;

/// <summary>Follows the level of the workshop.</summary>
public sealed class WorkshopObjectiveTracker(ObjectiveReporting reporting, WorkshopService workshops) : ObjectiveTracker(reporting)
{
    public WorkshopEntity WorkshopEntity => workshops.Get();

    public override bool Completed => WorkshopEntity.Level >= Objective.MaxProgress;

    protected override void FindTarget(TrackedObjective objective) => Follow(() =>
    {
        Report();
        WhileTracking.Add(() => WorkshopEntity.OnUpgraded += Report, () => WorkshopEntity.OnUpgraded -= Report);
    });

    private void Report() => RaiseTo(WorkshopEntity.Level);
}
