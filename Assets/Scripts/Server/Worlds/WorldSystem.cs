/*
 * Mirrors the player's world progress per city and sends the calls that change it. A list call
 * rebuilds the whole mirror, while other replies replace single records in it; records are stored
 * before their events go out, so a handler can read the new state through TryGet. A run goes
 * through StartRun, which resets what is remembered of the last run, and then through EndRun,
 * which holds the completion back until objectives and resource nodes have finished reporting.
 * Three sets of repeatable calls share the service but differ in when they forget, so the choice
 * of set is part of each method's behaviour.
 */
using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Chests;
using Tarnwick.Server.Core;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Objectives;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.ResourceNodes;
using Tarnwick.Server.RewardGenerators;
using Tarnwick.Server.Timers;
using Tarnwick.Server.Timers.Payloads;
using Tarnwick.Server.Wallet;
using Tarnwick.Utility;
using Tarnwick.Utility.Extensions;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.World;

namespace Tarnwick.Server.Worlds;

/// <summary>Keeps the server's records of districts, heists, riots and missions, and reports what the player does with them.</summary>
public sealed class WorldSystem(
    ILogger logger, RpcService rpcService, ObjectiveSystem objectiveSystem, ResourceNodeSystem resourceNodeSystem, ChestSystem chestSystem,
    RewardGeneratorSystem rewardGeneratorSystem, CancellationToken sessionCanceller)
    : IBackendSystem, IRefreshableSystem, IItemsUpdateSystem, IWalletUpdateSystem, ITimerUpdateSystem
{
    /// <summary>
    /// Compared with a sum of Time.RealDelta, and only a larger sum fails. At 0.25 a frame the sum
    /// is exactly 8 after 32 frames and the wait goes on; after 33 it is 8.25 and EndRun throws.
    /// </summary>
    private const float ReportsPatience = 8;

    // The server's clock of a run starts with the first try, and has a minute to spare.
    private const float StartRepeatWindow = 30;

    /// <summary>
    /// Keyed by city id and filled only from replies, so a city that the config lists but no record
    /// names is not in here.
    /// </summary>
    private readonly Dictionary<string, CityPayload> _cities = [];

    // After a lost reply the player tries again, and for some time that is still the same call: for an action until it is
    // answered, for the end of a run until the next run starts, and for the start of a run only for a moment.
    private readonly RepeatableCalls _actions = new(rpcService);
    /// <summary>
    /// Emptied by StartRun as a whole. District claims are kept here too, beside the ends of runs.
    /// </summary>
    private readonly RepeatableCalls _afterRun = new(rpcService);
    private readonly RepeatableCalls _starts = new(rpcService);

    /// <summary>
    /// Carries the records of one reply, not all that are stored, so a listener that needs the full
    /// picture should read it through TryGet.
    /// </summary>
    public event Action<HeistPayload[]>? OnHeistsUpdated;
    public event Action<RiotPayload[]>? OnRiotsUpdated;
    /// <summary>
    /// Raised by a refresh alone. Starting a mission announces its timer, and claiming one
    /// announces items and wallet.
    /// </summary>
    public event Action<MissionPayload[]>? OnMissionsUpdated;
    public event Action<DistrictPayload[]>? OnDistrictsUpdated;
    public event Action<IReadOnlyDictionary<string, InventoryItemPayload>>? OnItemsUpdated;
    public event Action<IReadOnlyDictionary<string, long>>? OnWalletUpdated;
    public event Action<IReadOnlyDictionary<string, TimerPayload>>? OnTimersUpdated;

    public string Name => "WorldSystem";

    /// <summary>It is null until a list has carried it.</summary>
    public WorldConfigPayload? Config { get; private set; }

    /// <summary>
    /// A refresh drops every city and builds new ones, so look the city up again afterwards,
    /// because one fetched earlier is no longer updated.
    /// </summary>
    public bool TryGet(string cityId, out CityPayload city) => _cities.TryGetValue(cityId, out city);

    public Task RefreshAsync(CancellationToken canceller) =>
        RefreshAsync(new ListWorldLocationsRequest { IncludeConfig = true, ResetRiotStartedAt = true }, canceller);

    public Task RefreshAsync(ListWorldLocationsRequest request, CancellationToken canceller) => this.Guard(logger, Rpc.LIST, async () =>
    {
        // Awaited before anything is touched: if the request throws, the earlier records and
        // config stay as they were.
        var reply = await rpcService.SendRequest<ListWorldLocationsResponse>(Rpc.LIST, request, canceller);
        Config = reply.Config ?? Config;
        // Storing only adds or replaces, so without this a record that the server no longer lists
        // would stay forever.
        _cities.Clear();
        Store(reply.Heists);
        Store(reply.Riots);
        foreach (var mission in reply.Missions ?? []) City(mission.CityId).Missions[mission.DistrictId] = mission;
        foreach (var district in reply.Districts ?? []) Store(district);
        // The events wait until all four lists are stored, so a heist handler already sees the
        // matching districts. A list that is empty or missing raises no event.
        if (reply.Heists is { Length: > 0 }) OnHeistsUpdated.TryInvoke(reply.Heists);
        if (reply.Riots is { Length: > 0 }) OnRiotsUpdated.TryInvoke(reply.Riots);
        if (reply.Missions is { Length: > 0 }) OnMissionsUpdated.TryInvoke(reply.Missions);
        if (reply.Districts is { Length: > 0 }) OnDistrictsUpdated.TryInvoke(reply.Districts);
    });

    public Task StartHeistAsync(StartHeistCompletionRequest request, CancellationToken canceller) => StartRun(Rpc.START_HEIST, request, canceller);

    public Task StartRiotAsync(StartRiotCompletionRequest request, CancellationToken canceller) => StartRun(Rpc.START_RIOT, request, canceller);

    public Task StartRaidAsync(StartRaidCompletionRequest request, CancellationToken canceller) => StartRun(Rpc.START_RAID, request, canceller);

    /// <summary>
    /// Leaves the stored missions alone, since only a refresh writes them. The caller learns the
    /// slot from the result, and the timer goes both to the caller and to the listeners.
    /// </summary>
    public Task<(TimerPayload Timer, int SlotIndex)> StartMissionAsync(StartMissionRequest request, CancellationToken canceller) =>
        this.Guard(logger, Rpc.START_MISSION, async () =>
        {
            var reply = await _actions.Send<StartMissionResponse>(Rpc.START_MISSION, request, canceller);
            OnTimersUpdated.TryInvoke(new Dictionary<string, TimerPayload> { [reply.Timer.Id] = reply.Timer });
            return (reply.Timer, reply.SlotIndex);
        });

    /// <summary>
    /// A rush is sent as an action and not as the end of a run, so it doesn't wait for reports.
    /// </summary>
    public Task<RewardPayload> RushRaidAsync(RushRaidCompletionRequest request, CancellationToken canceller) => this.Guard(logger, Rpc.RUSH_RAID, async () =>
    {
        var reply = await _actions.Send<RushRaidCompletionResponse>(Rpc.RUSH_RAID, request, canceller);
        return Receive(reply, reply.Reward);
    });

    public Task CompleteHeistAsync(CompleteHeistRequest request, CancellationToken canceller) => this.Guard(logger, Rpc.COMPLETE_HEIST, async () =>
    {
        var reply = await EndRun<CompleteHeistResponse>(Rpc.COMPLETE_HEIST, request, request.HeistId, canceller);
        Store(reply.Heists);
        // Stored ahead of both events, so a handler of the heist event already finds the district
        // completed.
        if (reply.CompletedDistrict is { } completed) Store(completed);
        if (reply.Heists is { Length: > 0 }) OnHeistsUpdated.TryInvoke(reply.Heists);
        if (reply.CompletedDistrict is { } district) OnDistrictsUpdated.TryInvoke([district]);
        // The reward is dropped here, unlike with raids: callers get a plain task, and only items
        // and wallet are announced.
        Receive(reply, reply.Reward);
    });

    public Task CompleteRiotAsync(CompleteRiotRequest request, CancellationToken canceller) => this.Guard(logger, Rpc.COMPLETE_RIOT, async () =>
        Receive((await EndRun<CompleteRiotResponse>(Rpc.COMPLETE_RIOT, request, request.RiotId, canceller)).Riots));

    public Task<RewardPayload> CompleteRaidAsync(CompleteRaidRequest request, CancellationToken canceller) => this.Guard(logger, Rpc.COMPLETE_RAID, async () =>
    {
        var reply = await EndRun<CompleteRaidResponse>(Rpc.COMPLETE_RAID, request, request.RaidId, canceller);
        return Receive(reply, reply.Reward);
    });

    public Task ClaimRiotAsync(ClaimRiotRequest request, CancellationToken canceller) => this.Guard(logger, Rpc.CLAIM_RIOT, async () =>
        Receive((await rpcService.SendRequest<ClaimRiotResponse>(Rpc.CLAIM_RIOT, request, canceller)).Riots));

    public Task<RewardPayload> ClaimMissionAsync(ClaimMissionRequest request, CancellationToken canceller) => this.Guard(logger, Rpc.CLAIM_MISSION, async () =>
    {
        var reply = await _actions.Send<ClaimMissionResponse>(Rpc.CLAIM_MISSION, request, canceller);
        // If the reply to this mission's start was lost, it must not answer the start of the next one.
        _actions.Forget(Rpc.START_MISSION, new StartMissionRequest { CityId = request.CityId, DistrictId = request.DistrictId });
        return Receive(reply, reply.Reward);
    });

    public Task<RewardPayload> ClaimDistrictAsync(ClaimDistrictRequest request, CancellationToken canceller) =>
        this.Guard(logger, Rpc.CLAIM_DISTRICT, async () =>
        {
            // Kept with the ends of runs, so repeating the claim still counts as the same call
            // until the next StartRun.
            var reply = await _afterRun.Send<ClaimDistrictResponse>(Rpc.CLAIM_DISTRICT, request, canceller);
            if (reply.ClaimedDistrict is { } district)
            {
                Store(district);
                OnDistrictsUpdated.TryInvoke([district]);
            }
            // Items and wallet are announced before the income refresh is awaited, so the
            // listeners don't wait for a second round trip.
            var reward = Receive(reply, reply.Reward);
            await RefreshIncomeAsync();
            return reward;
        });

    /// <summary>The idle income changes when a district is won or lost. A failure is only logged, and the refresh is repeated.</summary>
    public Task RefreshIncomeAsync() => Retry.OnceThenInBackground(token => rewardGeneratorSystem.RefreshAsync(includeConfig: false, token), sessionCanceller);

    /// <summary>
    /// Shared by heists, riots and raids, whose starts return no data. If the send throws, the
    /// refreshes are skipped and the caller sees no started run.
    /// </summary>
    private Task StartRun(string procedure, object request, CancellationToken canceller) => this.Guard(logger, procedure, async () =>
    {
        // Playing the same heist twice can produce two equal completion requests. Without this the
        // second would pass for a repeat of the first and bring no new result.
        _afterRun.Clear();
        chestSystem.ForgetRun();
        // Otherwise a prompt second try would cost the energy again.
        _starts.ClearExcept(procedure, request, StartRepeatWindow);
        await _starts.Send(procedure, request, canceller);
        // The server has taken the energy, so the run goes ahead even if these fail.
        await Task.WhenAll(
            Retry.OnceThenInBackground(token => objectiveSystem.RefreshAsync(includeConfig: false, token), sessionCanceller),
            Retry.OnceThenInBackground(token => resourceNodeSystem.RefreshAsync(includeConfig: false, token), sessionCanceller));
    });

    /// <summary>The run's last hits and progress must arrive first, or the server would pay too little or take a won run for a failed one.</summary>
    private async Task<T> EndRun<T>(string procedure, object request, string locationId, CancellationToken canceller)
    {
        // With nothing left to report, the loop is skipped and no frame is lost. Both systems are
        // asked again on every frame, so a report that begins during the wait is waited for as
        // well.
        for (var waited = 0f; objectiveSystem.Reporting || resourceNodeSystem.Reporting; waited += Time.RealDelta)
        {
            // Thrown before the completion is sent, so the run has not been ended by this call and
            // the caller can try again.
            if (waited > ReportsPatience) throw new TimeoutException("The run's last reports have not reached the server.");
            await Tasks.NextFrame(canceller);
        }
        return await _afterRun.Send<T>(procedure, request, canceller, locationId);
    }

    /// <summary>
    /// Replaces a missing reward with the empty one, so callers can use the result without a null
    /// check.
    /// </summary>
    private RewardPayload Receive(IInventoryResponse reply, RewardPayload? reward)
    {
        reply.Announce(OnItemsUpdated, OnWalletUpdated);
        return reward ?? RewardPayload.Empty;
    }

    /// <summary>
    /// Null means the reply said nothing about riots, so nothing changes. An empty array does raise
    /// the event, unlike in a refresh.
    /// </summary>
    private void Receive(RiotPayload[]? riots)
    {
        if (riots is null) return;
        Store(riots);
        OnRiotsUpdated.TryInvoke(riots);
    }

    private void Store(DistrictPayload district) => City(district.CityId).Districts[district.Id] = district;

    /// <summary>
    /// Merges by id: heists that the array doesn't name keep their stored records, which lets a
    /// completion send just the ones it changed.
    /// </summary>
    private void Store(HeistPayload[]? heists)
    {
        foreach (var heist in heists ?? []) City(heist.CityId).Heists[heist.Id] = heist;
    }

    private void Store(RiotPayload[]? riots)
    {
        foreach (var riot in riots ?? []) City(riot.CityId).Riots[riot.Id] = riot;
    }

    /// <summary>
    /// Creates the city on first use, and the assignment also yields the new object, so storing
    /// needs no check. Readers go through TryGet instead, which never adds a city.
    /// </summary>
    private CityPayload City(string id) => _cities.TryGetValue(id, out var city) ? city : _cities[id] = new CityPayload();
}
