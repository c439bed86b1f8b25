/*
 * Holds a city's texts and its districts by id, and answers questions about their progress. Apart
 * from the constructor's arguments nothing is stored: the lists and Completed are worked out from
 * the districts at each read, so they follow every change of state.
 */
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using Tarnwick.Worlds.Districts;

namespace Tarnwick.Worlds.Cities;

public sealed class CityEntity(string id, string title, string description, IReadOnlyDictionary<string, DistrictEntity> districts)
{
    public string Id => id;
    public string Title => title;
    public string Description => description;

    /// <summary>They are in the order in which the player wins them.</summary>
    public DistrictEntity[] Districts => [.. districts.Values];

    /// <summary>
    /// All is true for an empty dictionary, so a city without districts counts as completed.
    /// </summary>
    public bool Completed => districts.Values.All(district => district.State == DistrictState.Claimed);

    /// <summary>The missions that still run, by slot.</summary>
    public MissionLocationEntity[] ActiveMissions =>
    [
        .. districts.Values.Select(district => district.MissionEntity)
            .Where(mission => mission is { Started: true, Completed: false })
            .OrderBy(mission => mission.SlotIndex),
    ];

    public bool TryGet(string districtId, [NotNullWhen(true)] out DistrictEntity? district) => districts.TryGetValue(districtId, out district);
}
