/*
 * Keeps named positions and moves an object to the one asked for by name. SaveLocation and
 * RemoveLocation change only the second list, which lives as long as the component, while lookups
 * run over both. Construct has to supply the logger before a bad request can be reported.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Core;

namespace Tarnwick.Worlds;

[Authored]
public record struct TeleportLocation(string Name, Vector3 Position);

/// <summary>A developer's tool that moves an object to a named place.</summary>
public sealed class Teleporter : Component
{
    private readonly List<TeleportLocation> _customLocations = [];
    private ILogger _logger = null!;

    [Authored] private List<TeleportLocation> defaultLocations = [];

    private IEnumerable<TeleportLocation> All => defaultLocations.Concat(_customLocations);

    public static void Teleport(Transform? teleport, Vector3 position)
    {
        if (teleport.IsAlive()) teleport.Position = position;
    }

    public void Construct(ILogger logger) => _logger = logger;

    public IEnumerable<string> Locations() => All.Select(location => location.Name);

    public void SaveLocation(string? name, Vector3 position)
    {
        if (string.IsNullOrEmpty(name)) _logger.Warning("Name needed for location!");
        else _customLocations.Add(new TeleportLocation(name, position));
    }

    /// <summary>
    /// Removes the first saved location of that name. If there is none, Find returns the default
    /// value, whose name is null; SaveLocation admits no such entry, so nothing is removed.
    /// </summary>
    [Callable]
    public void RemoveLocation(string name) => _customLocations.Remove(_customLocations.Find(location => location.Name == name));

    /// <summary>An authored location wins over a saved one of the same name.</summary>
    public void Teleport(Transform? teleport, string locationName)
    {
        var location = All.FirstOrDefault(each => each.Name == locationName);
        if (!teleport.IsAlive()) _logger.Warning("Select what you want to teleport");
        else if (location == default) _logger.Warning($"No such location found: {locationName}");
        else Teleport(teleport, location.Position);
    }
}
