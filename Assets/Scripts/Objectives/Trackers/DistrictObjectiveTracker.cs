/*
 * Looks up the district by the city and district ids of the requirements, not by markers in the
 * level, and then listens for its state changes. The claim completes the objective, and other
 * changes are passed on as a changed target.
 */
using Tarnwick.Server.Objectives;
using Tarnwick.Worlds;
using Tarnwick.Worlds.Districts;
using Tarnwick.Worlds.Districts.Args;

namespace Tarnwick.Objectives.Trackers;

/// <summary>Completes when a district is claimed. Winning all its heists is not enough.</summary>
public sealed class DistrictObjectiveTracker(ObjectiveReporting reporting, WorldRepository world) : ObjectiveTracker(reporting), IDistrictTracker
{
    private DistrictEntity? _district;

    public DistrictEntity? District => _district;

    public override bool Completed => _district is { Claimed: true };

    protected override void FindTarget(TrackedObjective objective)
    {
        var wanted = Requirements<DistrictObjectiveRequirementPayload>();
        // If the world doesn't have the district, nothing is followed and the objective can't
        // complete through this tracker.
        if (world.TryGet(wanted.CityId, wanted.DistrictId, out _district))
            Follow(() => WhileTracking.Add(() => _district.OnStateChanged += OnStateChanged, () => _district.OnStateChanged -= OnStateChanged));
    }

    private void OnStateChanged(DistrictStateChangeArgs change)
    {
        if (change.NewState == DistrictState.Claimed) Complete();
        else TargetChanged();
    }
}
