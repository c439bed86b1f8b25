using System.Collections.Generic;

namespace Tarnwick.Server.Worlds;

/// <summary>The server's records of one city by id. Missions are kept under the id of their district.</summary>
public readonly record struct CityPayload()
{
    public Dictionary<string, DistrictPayload> Districts { get; } = [];
    public Dictionary<string, HeistPayload> Heists { get; } = [];
    public Dictionary<string, RiotPayload> Riots { get; } = [];
    public Dictionary<string, MissionPayload> Missions { get; } = [];
}
