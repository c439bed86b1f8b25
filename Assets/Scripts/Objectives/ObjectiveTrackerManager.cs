/*
 * Holds one TrackedObjective per objective id, from Start until Stop, which a caller invokes or
 * the objective's own OnCompleted triggers. Start lists the entry, raises OnStarted and then
 * starts the tracker, so a handler can already look the objective up and subscribe to its tracker.
 * Stop takes the entry out, ends its tracker, releases its markers and raises OnStopped last.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Objectives.Trackers;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Objectives;

/// <summary>Knows which objectives the player works on. Each gets a tracker of its own, and is dropped when it completes.</summary>
public sealed class ObjectiveTrackerManager(ObjectiveTrackerFactory trackerFactory) : IDisposable
{
    private readonly Dictionary<string, TrackedObjective> _tracking = [];

    /// <summary>Raised before the objective's tracker starts.</summary>
    public event Action<TrackedObjective>? OnStarted;

    public event Action<TrackedObjective>? OnStopped;

    /// <summary>By objective id.</summary>
    public IReadOnlyDictionary<string, TrackedObjective> Tracking => _tracking;

    public void Start(ObjectiveEntity objective, IEnumerable<Objective> components)
    {
        if (_tracking.ContainsKey(objective.Id)) throw new ArgumentException($"The objective {objective.Id} is already tracked.", nameof(objective));
        // The factory may return null for the tracker. The objective is then listed all the same
        // and ends through OnCompleted or a call to Stop.
        var tracked = _tracking[objective.Id] = new TrackedObjective(objective, components, trackerFactory.Create(objective.Type));
        objective.OnCompleted += Stop;
        OnStarted.TryInvoke(tracked);
        tracked.Tracker?.Start(tracked);
    }

    public void Stop(ObjectiveEntity objective)
    {
        // Throws KeyNotFoundException when the id is not tracked.
        var tracked = _tracking[objective.Id];
        objective.OnCompleted -= Stop;
        _tracking.Remove(objective.Id);
        tracked.Tracker?.Stop();
        // Releases the markers, so handlers of OnStopped find Components empty.
        tracked.Dispose();
        OnStopped.TryInvoke(tracked);
    }

    public void StopAll()
    {
        // Walks a copy, because Stop removes entries from the dictionary.
        foreach (var tracked in _tracking.Values.ToArray()) Stop(tracked.Entity);
    }

    public TrackedObjective? GetTracked(string catalogueId) => _tracking.Values.FirstOrDefault(tracked => tracked.Entity.Catalogue == catalogueId);

    public void Dispose()
    {
        foreach (var tracked in _tracking.Values) tracked.Tracker?.Dispose();
    }
}
