using System;
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Server.Objectives;
using Tarnwick.Worlds;
using Tarnwick.Worlds.Locations.Heists;

namespace Tarnwick.Objectives.Trackers;

/// <summary>Completes when a heist has been won.</summary>
public sealed class HeistObjectiveTracker(ObjectiveReporting reporting, WorldRepository world) : ObjectiveTracker(reporting)
{
    private HeistLocationEntity? _heist;

    public override bool Completed => _heist is { Completed: true };

    protected override void FindTarget(TrackedObjective objective)
    {
        var wanted = Requirements<HeistObjectiveRequirements>();
        if (world.TryGet(new HeistId(wanted.HeistId, wanted.DistrictId, wanted.CityId), out _heist))
            Follow(() => WhileTracking.Add(() => _heist.OnPatched += OnPatched, () => _heist.OnPatched -= OnPatched));
    }

    private void OnPatched(HeistLocationEntity heist)
    {
        if (heist.Completed) Complete();
    }
}
