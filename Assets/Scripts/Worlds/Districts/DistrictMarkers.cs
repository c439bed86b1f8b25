using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Corvane.Utility;
using Engine;
using Tarnwick.Worlds.Cities;
using Tarnwick.Worlds.Districts.Args;
using Tarnwick.Worlds.Locations;

namespace Tarnwick.Worlds.Districts;

/// <summary>
/// Keeps a district's location markers in step with its entity: nothing while it is locked, heists until it is claimed, then its riots or its
/// mission.
/// </summary>
public sealed class DistrictMarkers(
    District district, Transform[] spawnPoints,
    [Id(CityInstaller.HeistLocationFactoryId)] Location.Factory heists,
    [Id(CityInstaller.RiotLocationFactoryId)] Location.Factory riots,
    [Id(CityInstaller.MissionLocationFactoryId)] Location.Factory missions)
{
    private readonly List<(Location Marker, Transform Point)> _spawned = [];

    public Location[] All => [.. _spawned.Select(entry => entry.Marker)];

    /// <summary>Returns what came and went, or null if nothing did.</summary>
    public DistrictLocationChangeArgs? Update()
    {
        var (wanted, factory) = FindWanted();
        var leaving = _spawned.FindAll(entry => entry.Marker.Entity is { Pending: false } location && (location.Completed || !wanted.Contains(location)));
        foreach (var entry in leaving)
        {
            _spawned.Remove(entry);
            entry.Marker.Dispose();
        }

        var points = FindUsablePoints(leaving.Select(entry => entry.Point));
        var newcomers = wanted.Where(location => !_spawned.Exists(entry => entry.Marker.Entity == location))
            .OrderBy(location => location.Order).Take(district.MaxVisibleLocations - _spawned.Count).ToArray();
        var spawned = newcomers.Zip(points, (location, point) => Spawn(factory, location, point)).ToArray();
        return spawned.Length + leaving.Count == 0 ? null : new DistrictLocationChangeArgs(spawned, [.. leaving.Select(entry => entry.Marker)]);
    }

    public void Clear()
    {
        foreach (var (marker, _) in _spawned) marker.Dispose();
        _spawned.Clear();
    }

    private (ILocationEntity[] Locations, Location.Factory Factory) FindWanted() => district.Entity switch
    {
        // A click on the base leaves the map, so its marker would only light a badge that nobody can put out.
        { Base: true } => ([], missions),
        { State: DistrictState.Locked } => ([], heists),
        { State: not DistrictState.Claimed } open => ([.. open.SpawnableHeists], heists),
        { Rioting: true } rioting => ([.. rioting.SpawnableRiots], riots),
        var finished => ([finished.MissionEntity], missions),
    };

    /// <summary>In random order. Points that were just freed are left out while there are enough others, so that a new marker is noticed as new.</summary>
    private List<Transform> FindUsablePoints(IEnumerable<Transform> freed)
    {
        var free = spawnPoints.Except(_spawned.Select(entry => entry.Point)).ToList();
        var usable = free.Except(freed.Take(Math.Max(0, free.Count - district.MaxVisibleLocations))).ToList();
        usable.Shuffle();
        return usable;
    }

    private Location Spawn(Location.Factory factory, ILocationEntity location, Transform point)
    {
        var marker = factory.Create(location, district);
        marker.Object.Name = $"Location_{location.Id.Value}";
        marker.Transform.SetParent(district.Transform);
        marker.Transform.SetPose(point.Position, Quaternion.Identity);
        marker.Transform.LocalScale = Vector3.One;
        _spawned.Add((marker, point));
        return marker;
    }
}
