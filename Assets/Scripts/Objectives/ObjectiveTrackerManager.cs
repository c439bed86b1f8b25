using System;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Objectives;

public sealed record TrackedObjective(ObjectiveEntity Entity);

// TODO: There are no trackers yet, so nothing makes progress.
public sealed class ObjectiveTrackerManager
{
    public event Action<TrackedObjective>? OnStarted;

    public void Start(TrackedObjective objective) => OnStarted.TryInvoke(objective);
}
