using System.Collections.Generic;

namespace Tarnwick.Objectives;

/// <summary>Which reactions of one watcher have happened, for each objective that it watches.</summary>
public sealed class ObjectiveWatcherEntity(string id, Dictionary<ObjectiveEntity, ObjectiveWatcherEntity.EventState> objectives)
{
    public string Id => id;

    /// <summary>Returns false when the server doesn't list the objective for this watcher.</summary>
    public bool TryGetEventState(ObjectiveEntity objective, out EventState state) => objectives.TryGetValue(objective, out state);

    public void Complete(ObjectiveEntity objective) => objectives[objective] = objectives.GetValueOrDefault(objective) with { Completed = true };

    public void Claim(ObjectiveEntity objective) => objectives[objective] = objectives.GetValueOrDefault(objective) with { Claimed = true };

    public readonly record struct EventState(bool Completed, bool Claimed);
}
