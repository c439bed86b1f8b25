namespace Tarnwick.Worlds.Locations.Missions;

/// <summary>A district has exactly one mission.</summary>
public readonly record struct MissionId(string DistrictId, string CityId) : ILocationId
{
    public string Value => "Mission";
}

public readonly record struct MissionPatchRequest(Timer? Timer, int SlotIndex);
