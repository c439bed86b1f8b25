using System;
using Engine;
using Tarnwick.Core;
using Tarnwick.Server.ObjectStates;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Worlds.Zones;

[Flags]
public enum LevelZoneState
{
    Default = 0,
    Unlocked = 1,
    Locked = 2,
}

/// <summary>An area of a level. Once it is unlocked, it stays so for the account.</summary>
public sealed class LevelZone : Component, IIdentifiable
{
    private ObjectStateSystem _objectStateSystem = null!;

    public event Action? OnUnlock;

    [Authored] public string Id { get; private set; } = "";
    [Authored] public LevelZoneState DefaultState { get; private set; }

    /// <summary>They clear the view when an object in the zone is showcased.</summary>
    [Authored] public ObjectToggler[] ObjectTogglers { get; private set; } = [];

    public LevelZoneState State => _objectStateSystem.TryGet(Id, out var state) ? (LevelZoneState)state : DefaultState;

    public void Construct(ObjectStateSystem objectStateSystem) => _objectStateSystem = objectStateSystem;

    [Callable]
    public void Unlock()
    {
        _objectStateSystem.Update(Id, (int)LevelZoneState.Unlocked);
        OnUnlock.TryInvoke();
    }
}
