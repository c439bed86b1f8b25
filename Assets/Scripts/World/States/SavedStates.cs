using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Core;
using Tarnwick.Server.ObjectStates;

namespace Tarnwick.Worlds.States;

/// <summary>One saved flag. Its id is the key on the server, so it must be unique in the whole game.</summary>
public abstract class SavedState<T> where T : EngineObject
{
    [Authored(Required = true)] public string Id { get; private set; } = "";
    [Authored] public T? Component { get; private set; }

    /// <summary>The authored default, and later the stored value.</summary>
    [Authored] public bool State { get; set; }

    public void GenerateId() => Id = Guid.NewGuid().ToString();
}

/// <summary>Switches parts of a level on or off for good: it restores their flags at the start and saves them after each change.</summary>
public abstract class SavedStates<TState, T> : Component, IIdentifiable where TState : SavedState<T> where T : EngineObject
{
    private ILogger _logger = null!;
    private ObjectStateSystem _objectStateSystem = null!;

    [Authored] public string Id { get; private set; } = "";
    [Authored] public TState[] States { get; private set; } = [];

    private IEnumerable<TState> Present => States.Where(entry => entry.Component.IsAlive());

    public void Construct(ILogger logger, ObjectStateSystem objectStateSystem) => (_logger, _objectStateSystem) = (logger, objectStateSystem);

    [Callable]
    public void EnableState(T target) => Change([target], true);

    [Callable]
    public void DisableState(T target) => Change([target], false);

    [Callable]
    public void EnableAllStates() => Change(Present.Select(entry => entry.Component!), true);

    [Callable]
    public void DisableAllStates() => Change(Present.Select(entry => entry.Component!), false);

    public void RegenerateStateIds()
    {
        foreach (var entry in States) entry.GenerateId();
    }

    protected abstract bool Read(T target);

    protected abstract void Write(T target, bool on);

    protected override void Starting()
    {
        foreach (var entry in States)
            if (_objectStateSystem.TryGet(entry.Id, out var stored)) entry.State = stored > 0;
        foreach (var entry in Present) Write(entry.Component!, entry.State);
    }

    private void Change(IEnumerable<T> targets, bool on)
    {
        foreach (var target in targets) Write(target, on);
        foreach (var entry in Present) entry.State = Read(entry.Component!);
        if (Id.Length == 0) _logger.Error($"{Name} Id is not set. Object state save stopped");
        else _objectStateSystem.Update(States.ToDictionary(entry => entry.Id, entry => entry.State ? 1 : 0));
    }
}
