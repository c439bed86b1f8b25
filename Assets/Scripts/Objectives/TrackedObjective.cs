using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Objectives.Trackers;

namespace Tarnwick.Objectives;

/// <summary>An objective that the player works on, with its markers in the level and the tracker that reports its progress.</summary>
public sealed class TrackedObjective : IDisposable
{
    private readonly HashSet<Objective> _components;

    public TrackedObjective(ObjectiveEntity entity, IEnumerable<Objective> components, IObjectiveTracker? tracker)
    {
        (Entity, _components, Tracker) = (entity, [], tracker);
        foreach (var marker in components) Add(marker);
    }

    public ObjectiveEntity Entity { get; }

    /// <summary>A marker that is destroyed leaves this set.</summary>
    public IReadOnlyCollection<Objective> Components => _components;

    public IObjectiveTracker? Tracker { get; }

    /// <summary>The components of one class that stand on the same objects as the markers.</summary>
    public List<T> Find<T>() where T : Component => [.. _components.Select(marker => marker.Object.Get<T>()).OfType<T>()];

    public void Add(Objective marker)
    {
        if (!_components.Add(marker)) return;
        marker.Tracking = Entity;
        marker.OnDestroyed += Release;
    }

    public void Dispose()
    {
        foreach (var marker in _components.ToArray()) Release(marker);
    }

    public void Release(Objective marker)
    {
        marker.Tracking = null;
        marker.OnDestroyed -= Release;
        _components.Remove(marker);
    }
}
