/*
 * Lets each claimed district run one mission at a time, which holds a worker slot of its city.
 * Start picks a free slot, starts a timer and stores the mission under its district's id; Claim
 * removes it, finishes the timer and rolls the reward. Whether a mission is over isn't stored but
 * worked out from its timer by End, for List and, through List, for the choice of a slot.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Economy;
using GameServer.Features.Inventory;
using GameServer.Features.Shop;
using GameServer.Features.Timers;
using Tarnwick.Server.Worlds;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.World;

namespace GameServer.Features.World;

/// <summary>The timed job of each claimed district. A worker is free again as soon as his timer is over, even before the claim.</summary>
internal sealed class Missions(WorldData data, Districts districts, JobTimers timers, Rewards.Rewards rewards, Items items, Wallet wallet) : IFeature
{
    private const string TimerSystem = "Mission";

    public void Register(ProcedureMap procedures)
    {
        procedures.Action<StartMissionRequest, StartMissionResponse>(Rpc.START_MISSION, (call, request) =>
            Start(call, data.Find(request.CityId, request.DistrictId)));
        procedures.Action<ClaimMissionRequest, ClaimMissionResponse>(Rpc.CLAIM_MISSION, Claim);
    }

    /// <summary>
    /// The missions are copied with their end filled in, so the stored ones stay as Start wrote
    /// them.
    /// </summary>
    public MissionPayload[] List(Call call) =>
        [.. call.State<MissionState>().Missions.Values.Select(mission => mission with { CompletedAt = End(call, mission) })];

    public StartMissionResponse Start(Call call, District district)
    {
        var missions = call.State<MissionState>().Missions;
        if (districts.Record(call, district).ClaimedAt == 0) throw new Refusal("The district must be claimed first.");
        if (Riots.Open(call, district).Any()) throw new Refusal("The riot must be put down first.");
        // The entry stays until the claim, so a finished mission still blocks its own district,
        // though its worker can already go to another one.
        if (missions.ContainsKey(district.Id)) throw new Refusal("The mission is started already.");
        // Slots are counted by city, so missions in one city take no workers from another.
        var taken = List(call).Where(mission => mission.CityId == district.CityId && mission.CompletedAt == 0).Select(mission => mission.SlotIndex);
        // Picks the lowest free slot: with 3 workers and slots 0 and 2 taken, Except leaves 1. If
        // nothing is left, the pattern doesn't match and the start is refused.
        if (Enumerable.Range(0, Workers(call)).Except(taken).ToArray() is not [var slot, ..]) throw new Refusal("No worker is free.");

        var timer = timers.Start(call, TimerSystem, $"mission-{Guid.NewGuid():N}", district.Definition.Mission.Duration);
        missions[district.Id] = new MissionPayload { SlotIndex = slot, CityId = district.CityId, DistrictId = district.Id, TimerId = timer.Id };
        return new StartMissionResponse { Timer = timer, SlotIndex = slot };
    }

    private ClaimMissionResponse Claim(Call call, ClaimMissionRequest request)
    {
        var district = data.Find(request.CityId, request.DistrictId);
        // Removing the mission is also the check that there is one, so a second claim finds
        // nothing and isn't paid.
        if (!call.State<MissionState>().Missions.Remove(district.Id, out var mission)) throw new Refusal("No mission is started here.");
        timers.Finish(call, mission.TimerId!);
        var reward = rewards.Roll(call, district.Definition.Mission.Reward);
        return new ClaimMissionResponse { Reward = reward, Items = items.TellChanges(call), Wallet = wallet.Balances(call) };
    }

    /// <summary>
    /// The offer adds one worker at most, however often it was claimed: a MaxActive of 2 with 3
    /// claims gives 3.
    /// </summary>
    private int Workers(Call call) =>
        data.Config.Mission.MaxActive + (call.State<ShopOfferState>().Claims.GetValueOrDefault(data.Server.MissionSlotOffer) > 0 ? 1 : 0);

    /// <summary>
    /// Gives 0 while the timer runs, and also if the timer can't be found; such a mission counts as
    /// running and keeps its slot.
    /// </summary>
    private long End(Call call, MissionPayload mission) =>
        timers.Find(call, mission.TimerId!) is { } timer && JobTimers.IsOver(call, timer) ? timer.CompleteAt : 0;
}

internal sealed class MissionState : IPlayerState
{
    public static string Name => "missions";

    /// <summary>By district id.</summary>
    public Dictionary<string, MissionPayload> Missions { get; set; } = [];
}
