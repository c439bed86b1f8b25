/*
 * Answers the client's request for the whole map and its claim of a district. List collects the
 * parts from Riots, Districts and Missions into one reply, and Claim records the claim, sets the
 * district's first riot and pays its completion reward.
 */
using System.Linq;
using GameServer.Core;
using GameServer.Features.Economy;
using GameServer.Features.Inventory;
using Tarnwick.Server.Worlds;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.World;

namespace GameServer.Features.World;

/// <summary>Lists everything on the map, and hands over a district whose heists are won.</summary>
internal sealed class WorldFeature(WorldData data, Districts districts, Riots riots, Missions missions, Rewards.Rewards rewards, Items items, Wallet wallet)
    : IFeature
{
    public void Register(ProcedureMap procedures)
    {
        procedures.List<ListWorldLocationsRequest, ListWorldLocationsResponse>(Rpc.LIST, List);
        procedures.Action<ClaimDistrictRequest, ClaimDistrictResponse>(Rpc.CLAIM_DISTRICT, Claim);
    }

    /// <summary>
    /// Though it is a listing, it can change state: riots.List ends overdue riots, which may cost
    /// the player a district, and clears the riots' start times on request.
    /// </summary>
    private ListWorldLocationsResponse List(Call call, ListWorldLocationsRequest request) => new()
    {
        Config = request.IncludeConfig ? data.Config : null,
        // The riots come first, because an overdue one changes its district and that district's heists.
        Riots = riots.List(call, request.ResetRiotStartedAt),
        Districts = districts.Records(call),
        Heists = [.. data.Districts.Values.SelectMany(district => districts.Heists(call, district))],
        Missions = missions.List(call),
    };

    private ClaimDistrictResponse Claim(Call call, ClaimDistrictRequest request)
    {
        var district = data.Find(request.CityId, request.DistrictId);
        // The completion reward hangs on this result; when it is false, the riot is still
        // scheduled but the reward is null.
        var first = districts.Claim(call, district);
        Riots.Schedule(call, district, data.Server.Riots.FirstAfter);
        return new ClaimDistrictResponse
        {
            ClaimedDistrict = districts.Record(call, district),
            Reward = first ? rewards.Roll(call, district.Definition.CompletionReward) : null,
            Items = items.TellChanges(call),
            Wallet = wallet.Balances(call),
        };
    }
}
