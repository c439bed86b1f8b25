using Tarnwick.Breadcrumbs;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Levels;
using Tarnwick.Npcs;

namespace Tarnwick.Worlds.Locations;

public interface ILocationId
{
    /// <summary>The location's key within its district.</summary>
    string Value { get; }

    string DistrictId { get; }
    string CityId { get; }
}

/// <summary>A place in a district: a heist, a riot, a raid or the mission. Durations are in seconds.</summary>
public interface ILocationEntity
{
    ILocationId Id { get; }
    int Order { get; }
    string Title { get; }
    string Description { get; }

    /// <summary>A mission has none.</summary>
    LevelRecord? LevelRecord { get; }

    /// <summary>What a start costs. It is empty for riots and missions.</summary>
    ItemContainer[] RequiredEnergy { get; }

    int Duration { get; }
    int AlarmDuration { get; }
    int SuggestedToolLevel { get; }
    int SuggestedCombatPower { get; }
    NpcStatScale NpcStatScale { get; }

    /// <summary>It is completed on the server, but not yet claimed on the map.</summary>
    bool Pending { get; }

    bool Completed { get; }

    /// <summary>It is out of play, like a riot that wasn't answered in time.</summary>
    bool Destroyed { get; }

    bool EnoughEnergy { get; }

    string BreadcrumbPath => $"{BreadcrumbService.CITY_LOCATION}.{Id.Value}";
}
