/*
 * Looks up one heist and its district in the world and completes the objective once a patch leaves
 * the heist completed. A heist that is already completed is caught by Follow, which then adds no
 * handlers. District changes don't move the progress, they are only passed on through
 * OnTargetChanged.
 */
using Tarnwick.Server.Objectives;
using Tarnwick.Worlds;
using Tarnwick.Worlds.Districts;
using Tarnwick.Worlds.Districts.Args;
using Tarnwick.Worlds.Locations.Heists;

namespace Tarnwick.Objectives.Trackers;

/// <summary>Completes when a heist has been won.</summary>
public sealed class HeistObjectiveTracker(ObjectiveReporting reporting, WorldRepository world) : ObjectiveTracker(reporting), IDistrictTracker
{
    private HeistLocationEntity? _heist;
    private DistrictEntity? _district;

    public DistrictEntity? District => _district;

    public override bool Completed => _heist is { Completed: true };

    protected override void FindTarget(TrackedObjective objective)
    {
        var wanted = Requirements<HeistObjectiveRequirements>();
        // Without both entities Follow is not reached, so the tracker neither starts nor
        // completes.
        if (!world.TryGet(new HeistId(wanted.HeistId, wanted.DistrictId, wanted.CityId), out _heist)) return;
        if (!world.TryGet(wanted.CityId, wanted.DistrictId, out _district)) return;
        Follow(() =>
        {
            WhileTracking.Add(() => _heist.OnPatched += OnPatched, () => _heist.OnPatched -= OnPatched);
            WhileTracking.Add(() => _district.OnStateChanged += OnDistrictChanged, () => _district.OnStateChanged -= OnDistrictChanged);
        });
    }

    private void OnDistrictChanged(DistrictStateChangeArgs change) => TargetChanged();

    private void OnPatched(HeistLocationEntity heist)
    {
        if (heist.Completed) Complete();
    }
}
