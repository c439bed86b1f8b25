using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds.Districts.Args;
using Tarnwick.Worlds.Locations;

namespace Tarnwick.Worlds.Districts;

#pragma warning disable CS0067 // Nothing raises the events yet.

public enum DistrictState
{
    Locked = 0,
    Accessible = 1,
    Pending = 2,
    Claimed = 3,
}

// TODO: A district isn't drawn, spawns no locations and can't be claimed yet.
public sealed class District : Component
{
    public event Action<DistrictLocationChangeArgs>? OnLocationsUpdated;
    public event Action? OnClaimFX;

    public DistrictEntity Entity { get; } = new();

    public IReadOnlyList<Location> Locations { get; } = [];
}

// TODO: The district's state isn't mirrored from the server yet.
public sealed class DistrictEntity
{
    public event Action<DistrictStateChangeArgs>? OnStateChanged;

    public DistrictState State { get; private set; }

    /// <summary>Whether all its heists are won.</summary>
    public bool Completed => State is DistrictState.Pending or DistrictState.Claimed;

    public void SetState(DistrictState state)
    {
        var change = new DistrictStateChangeArgs(this, state, State);
        State = state;
        OnStateChanged.TryInvoke(change);
    }
}
