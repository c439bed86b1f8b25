using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using Tarnwick.Server.Worlds;

namespace GameServer.Features.World;

/// <summary>How far the player has come in each district: heists are won, then it is claimed, and a riot may take it away again.</summary>
internal sealed class Districts(WorldData data) : IOwnershipSource
{
    public bool Owns(Call call, string kind, string id) => kind switch
    {
        "heist" => IsWon(call, id),
        "district" => data.Districts.TryGetValue(id, out var district) && Record(call, district).ClaimedAt > 0,
        "won_district" => data.Districts.TryGetValue(id, out var district) && Record(call, district).CompletedAt > 0,
        _ => false,
    };

    /// <summary>The base is among them.</summary>
    public IEnumerable<DistrictPayload> Claimed(Call call) => Records(call).Where(district => district.ClaimedAt > 0);

    /// <summary>The districts in which something has happened.</summary>
    public DistrictPayload[] Records(Call call) =>
        [.. data.Districts.Values.Select(district => Record(call, district)).Where(record => record.CompletedAt > 0 || record.RewardGrantedAt > 0)];

    public DistrictPayload Record(Call call, District district)
    {
        var records = call.State<DistrictsState>().Districts;
        if (records.TryGetValue(district.Id, out var record)) return record;
        record = new DistrictPayload { Id = district.Id, CityId = district.CityId };
        if (!district.Definition.Base) return record;
        return Store(call, record with { CompletedAt = call.Now, ClaimedAt = call.Now, RaidsUnlockedAt = call.Now, RewardGrantedAt = call.Now });
    }

    /// <summary>The district's heists that were ever won. One that a riot has taken back has no completion time.</summary>
    public HeistPayload[] Heists(Call call, District district)
    {
        var times = call.State<DistrictsState>().Heists;
        return
        [
            .. district.Definition.Heists.Keys.Where(times.ContainsKey)
                .Select(id => new HeistPayload { Id = id, CityId = district.CityId, DistrictId = district.Id, CompletedAt = times[id] }),
        ];
    }

    public static bool IsWon(Call call, string heistId) => call.State<DistrictsState>().Heists.GetValueOrDefault(heistId) > 0;

    public bool IsOpen(Call call, District district) =>
        district.Previous is not { } previous || Record(call, previous).ClaimedAt > 0 || Record(call, district).RewardGrantedAt > 0
        || district.Definition.Heists.Keys.Any(id => IsWon(call, id));

    public void Win(Call call, District district, string heistId)
    {
        call.State<DistrictsState>().Heists[heistId] = call.Now;
        if (district.Definition.Heists.Keys.All(id => IsWon(call, id))) Store(call, Record(call, district) with { CompletedAt = call.Now });
    }

    /// <summary>Returns whether this is the district's first claim ever, which is the only one that is rewarded.</summary>
    public bool Claim(Call call, District district)
    {
        var record = Record(call, district);
        if (record.CompletedAt == 0) throw new Refusal("The district's heists must be won first.");
        if (record.ClaimedAt > 0) throw new Refusal("The district is claimed already.");
        var first = record.RewardGrantedAt == 0;
        if (first) record = record with { RaidsUnlockedAt = call.Now, RewardGrantedAt = call.Now };
        Store(call, record with { ClaimedAt = call.Now });
        return first;
    }

    /// <summary>Its raids stay open.</summary>
    public void Lose(Call call, District district)
    {
        foreach (var id in district.Definition.Heists.Keys) call.State<DistrictsState>().Heists[id] = 0;
        Store(call, Record(call, district) with { CompletedAt = 0, ClaimedAt = 0 });
    }

    private static DistrictPayload Store(Call call, DistrictPayload record) => call.State<DistrictsState>().Districts[record.Id] = record;
}

internal sealed class DistrictsState : IPlayerState
{
    public static string Name => "districts";

    public Dictionary<string, DistrictPayload> Districts { get; set; } = [];

    /// <summary>When each heist was won.</summary>
    public Dictionary<string, long> Heists { get; set; } = [];
}
