/*
 * Keeps routines by id, so that callers can stop them by name. An id is freed only by Kill: a
 * routine that has run to its end still holds its entry and counts as running.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using Engine;

namespace Corvane.Tickwell;

public sealed class RoutineManager : Component, IRoutineManager
{
    /// <summary>
    /// A null value marks an id whose routine is still in its first step.
    /// </summary>
    private readonly Dictionary<string, Routine?> _routines = [];

    public IReadOnlyDictionary<string, Routine?> Routines => _routines;

    public void Run(string id, IEnumerator routine)
    {
        if (Exists(id)) throw new ArgumentException($"a routine with the id {id} exists", nameof(id));
        // Taken before the first step, which may ask for its own id or kill it.
        _routines.Add(id, null);
        var started = StartRoutine(routine);
        if (Exists(id)) _routines[id] = started;
        else StopRoutine(started);
    }

    public bool Exists(string id) => _routines.ContainsKey(id);

    public bool Running(string id) => Exists(id);

    /// <summary>
    /// An unknown id is ignored, so callers may kill twice.
    /// </summary>
    public void Kill(string id)
    {
        if (_routines.Remove(id, out var routine)) StopRoutine(routine);
    }
}
