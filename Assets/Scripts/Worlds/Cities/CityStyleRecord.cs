using Engine;
using Tarnwick.Worlds.Locations;

namespace Tarnwick.Worlds.Cities;

/// <summary>The markers of a city's locations, and how many of each are made ahead.</summary>
public sealed class CityStyleRecord : Asset
{
    [Authored(Required = true)] public Location HeistLocationPrefab { get; private set; } = null!;
    [Authored(Required = true)] public Location RiotLocationPrefab { get; private set; } = null!;
    [Authored(Required = true)] public Location MissionLocationPrefab { get; private set; } = null!;
    [Authored] public int InitialHeistLocationCount { get; private set; } = 3;
    [Authored] public int InitialRiotLocationCount { get; private set; } = 1;
    [Authored] public int InitialMissionLocationCount { get; private set; } = 1;
}
