using System.Linq;
using Tarnwick.Levels;
using Tarnwick.Server.Objectives;

namespace Tarnwick.Objectives.Trackers;

/// <summary>Completes when one of the listed levels starts to load. An earlier visit doesn't count.</summary>
public sealed class VisitLevelObjectiveTracker(ObjectiveReporting reporting, LevelManager levelManager) : ObjectiveTracker(reporting)
{
    public override bool Completed => false;

    protected override void FindTarget(TrackedObjective objective) =>
        Follow(() => WhileTracking.Add(() => levelManager.OnLoad += OnLoad, () => levelManager.OnLoad -= OnLoad));

    private void OnLoad(LoadLevelEventArgs load)
    {
        if (Requirements<VisitLevelObjectiveRequirementsPayload>().Levels.Contains(load.Request.Id)) Complete();
    }
}
