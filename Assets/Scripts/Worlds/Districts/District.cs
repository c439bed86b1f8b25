using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.Worlds.Districts.Args;
using Tarnwick.Worlds.Locations;

namespace Tarnwick.Worlds.Districts;

#pragma warning disable CS0067 // Nothing raises the events yet.

// TODO: A district isn't drawn, spawns no locations and can't be claimed yet.
public sealed class District : Component
{
    public event Action<DistrictLocationChangeArgs>? OnLocationsUpdated;
    public event Action? OnClaimFX;

    public DistrictEntity Entity { get; set; } = null!;

    public IReadOnlyList<Location> Locations { get; } = [];
}
