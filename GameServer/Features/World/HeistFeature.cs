/*
 * Serves the start and the completion of heists and raids, and the rush that pays out a raid
 * without a run. A start checks that the place may be played, takes its energy and then opens the
 * player's one run in Runs; the completion ends that run, which pays the loot. Runs are matched by
 * the heist or raid id alone, so a completion must name the id that was started. Only a won heist
 * is passed on to Districts.
 */
using System.Collections.Generic;
using GameServer.Core;
using GameServer.Features.Economy;
using GameServer.Features.Inventory;
using Tarnwick.Server.Worlds;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.World;

namespace GameServer.Features.World;

/// <summary>Heists, which win a district, and the raids that can be repeated in it afterwards.</summary>
internal sealed class HeistFeature(WorldData data, Districts districts, Runs runs, Energies energies, Rewards.Rewards rewards, Items items, Wallet wallet)
    : IFeature
{
    public void Register(ProcedureMap procedures)
    {
        procedures.Action<StartHeistCompletionRequest>(Rpc.START_HEIST, StartHeist);
        procedures.Action<CompleteHeistRequest, CompleteHeistResponse>(Rpc.COMPLETE_HEIST, CompleteHeist);
        procedures.Action<StartRaidCompletionRequest>(Rpc.START_RAID, StartRaid);
        procedures.Action<CompleteRaidRequest, CompleteRaidResponse>(Rpc.COMPLETE_RAID, CompleteRaid);
        procedures.Action<RushRaidCompletionRequest, RushRaidCompletionResponse>(Rpc.RUSH_RAID, Rush);
    }

    private void StartHeist(Call call, StartHeistCompletionRequest request)
    {
        var district = data.Find(request.CityId, request.DistrictId);
        var heist = Heist(district, request.HeistId);
        if (!districts.IsOpen(call, district)) throw new Refusal("The district is locked.");
        if (Districts.IsWon(call, request.HeistId)) throw new Refusal("The heist is won already.");
        // Energy is taken after the checks, so a refusal above costs nothing, and before the run
        // is opened, so that a failure here leaves an older run in place.
        Take(call, heist.RequiredEnergy);
        runs.StartHeist(call, request.HeistId, heist.LevelId, heist.AdditionalProperties);
    }

    private CompleteHeistResponse CompleteHeist(Call call, CompleteHeistRequest request)
    {
        var district = data.Find(request.CityId, request.DistrictId);
        // The result is dropped, because the call is made for its check. Runs.End compares only
        // the run's id, so without this a raid's run could be ended here and counted as a win for
        // the district.
        Heist(district, request.HeistId);
        var (won, reward) = runs.End(call, request.HeistId, request.WithBonus, request.BoughtBack);
        // A run that was bought back, left unfinished or ended before comes back with won false,
        // so repeating the call can't win the heist twice. The reply below is read after the win
        // and so includes it.
        if (won) districts.Win(call, district, request.HeistId);
        return new CompleteHeistResponse
        {
            Heists = districts.Heists(call, district),
            CompletedDistrict = districts.Record(call, district) is { CompletedAt: > 0 } completed ? completed : null,
            Reward = reward,
            Items = items.TellChanges(call),
            Wallet = wallet.Balances(call),
        };
    }

    private void StartRaid(Call call, StartRaidCompletionRequest request)
    {
        var raid = OpenRaid(call, request.CityId, request.DistrictId, request.RaidId);
        Take(call, raid.RequiredEnergy);
        runs.StartHeist(call, request.RaidId, raid.LevelId, raid.AdditionalProperties);
    }

    private CompleteRaidResponse CompleteRaid(Call call, CompleteRaidRequest request)
    {
        OpenRaid(call, request.CityId, request.DistrictId, request.RaidId);
        // Whether the raid was won is ignored, as raids can be repeated and leave nothing to
        // record. Ending the same run again gives a null reward.
        var (_, reward) = runs.End(call, request.RaidId, request.WithBonus, request.BoughtBack);
        return new CompleteRaidResponse { Reward = reward, Items = items.TellChanges(call), Wallet = wallet.Balances(call) };
    }

    private RushRaidCompletionResponse Rush(Call call, RushRaidCompletionRequest request)
    {
        var rush = OpenRaid(call, request.CityId, request.DistrictId, request.RaidId).Rush;
        Take(call, rush.RequiredEnergy);
        // Base and bonus are both drawn and merged into one haul, so they are granted and shown as
        // a single reward. No run is opened or ended, so one that is under way keeps its loot.
        var reward = rewards.Grant(call, rewards.Draw(call, rush.BaseReward).Add(rewards.Draw(call, rush.BonusReward)));
        return new RushRaidCompletionResponse { Reward = reward, Items = items.TellChanges(call), Wallet = wallet.Balances(call) };
    }

    private static HeistDefinition Heist(District district, string id) =>
        district.Definition.Heists.TryGetValue(id, out var heist) ? heist : throw ServerError.BadInput("There is no such heist.");

    /// <summary>
    /// Finds the raid for all three raid calls. An unknown id is bad input, while a known raid
    /// whose RaidsUnlockedAt is still 0 is a refusal.
    /// </summary>
    private RaidDefinition OpenRaid(Call call, string cityId, string districtId, string raidId)
    {
        var district = data.Find(cityId, districtId);
        if (!district.Definition.Raids.TryGetValue(raidId, out var raid)) throw ServerError.BadInput("There is no such raid.");
        return districts.Record(call, district).RaidsUnlockedAt > 0 ? raid : throw new Refusal("The district must be claimed first.");
    }

    private void Take(Call call, IReadOnlyDictionary<string, int> energy)
    {
        // Each kind of energy is taken by itself, and an empty map costs nothing.
        foreach (var (id, amount) in energy) energies.Take(call, id, amount);
    }
}
