/*
 * Builds watcher entities from the state that the server system holds, and sends newly fired
 * events back to it. Get turns the payload into one entity for each id and keeps it, while
 * Complete and Claim share Report and leave the entity unchanged.
 */
using System;
using System.Collections.Generic;
using Tarnwick.Server.ObjectiveWatchers;

namespace Tarnwick.Objectives;

public sealed class ObjectiveWatcherRepository(ObjectiveWatcherSystem system, ObjectiveRepository objectives)
{
    private const string COMPLETED_EVENT = "completed";
    private const string CLAIMED_EVENT = "claimed";

    private readonly Dictionary<string, ObjectiveWatcherEntity> _entities = [];

    /// <summary>
    /// Later calls return the same entity, so what has been marked on it since is kept. An id that
    /// the system doesn't list gets an entity without states, which is cached too.
    /// </summary>
    public ObjectiveWatcherEntity Get(string id)
    {
        if (_entities.TryGetValue(id, out var cached)) return cached;
        var states = new Dictionary<ObjectiveEntity, ObjectiveWatcherEntity.EventState>();
        // Objectives that the repository can't find are left out, and an event missing from the
        // payload counts as not fired.
        if (system.Watchers.TryGetValue(id, out var payload))
            foreach (var (objectiveId, fired) in payload.Objectives)
                if (objectives.Get(objectiveId) is { } objective)
                    states[objective] = new(fired.GetValueOrDefault(COMPLETED_EVENT), fired.GetValueOrDefault(CLAIMED_EVENT));
        return _entities[id] = new ObjectiveWatcherEntity(id, states);
    }

    public void Complete(ObjectiveWatcherEntity watcher, ObjectiveEntity objective, Action<bool> onResponse) =>
        Report(watcher, objective, COMPLETED_EVENT, onResponse);

    public void Claim(ObjectiveWatcherEntity watcher, ObjectiveEntity objective, Action<bool> onResponse) =>
        Report(watcher, objective, CLAIMED_EVENT, onResponse);

    private void Report(ObjectiveWatcherEntity watcher, ObjectiveEntity objective, string state, Action<bool> onResponse)
    {
        // Only the event that has just fired is sent, not the other one's state.
        var states = new Dictionary<string, bool> { [state] = true };
        system.Update(new ObjectiveWatcherUpdateRequest { WatcherId = watcher.Id, ObjectiveId = objective.Id, States = states }, onResponse);
    }
}
