using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Core;
using Tarnwick.Core.Timers;
using Tarnwick.Features;
using Tarnwick.Levels;
using Tarnwick.Server.Inventory;
using Tarnwick.Utility;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds.Locations;
using Tarnwick.Worlds.Locations.Heists;
using Tarnwick.Worlds.Locations.Missions;
using Tarnwick.Worlds.Locations.Raids;
using Tarnwick.Worlds.Locations.Riots;
using Utility.Exceptions;

namespace Tarnwick.Worlds;

/// <summary>What scenes and screens do to the world. Each action asks the server first, and changes nothing when that fails.</summary>
public sealed class WorldService(
    TimerRepository timerRepository, WorldRepository repository, FeatureService featureService, FeatureIntroductionService featureIntroductionService,
    BelongingsRefresher belongings, UnclaimedRun unclaimedRun, CancellationToken sessionCanceller)
{
    public const string RAID_UNLOCK_DISTRICT_ID = "city-0-dis-2";
    public const string RAID_FEATURE_INTRODUCTION_ID = "featureintro-raids";

    private readonly HashSet<(string CityId, string DistrictId)> _failedClaims = [];

    /// <summary>Raised with the district's id.</summary>
    public event Action<string>? OnDistrictClaimed;

    /// <summary>Also finishes what a lost reply has left open: the claim of a won run, and that of a district which the server has granted.</summary>
    public async Task RefreshAsync(bool includeConfig, bool resetRiotStartedAt, CancellationToken canceller)
    {
        if (await unclaimedRun.ClaimAsync(canceller)) await belongings.RefreshAsync(sessionCanceller);
        await repository.RefreshAsync(includeConfig, resetRiotStartedAt, canceller);
        foreach (var (cityId, districtId) in _failedClaims.ToArray())
        {
            if (!repository.TryGet(cityId, districtId, out var district) || !district.Claimed || !_failedClaims.Remove((cityId, districtId))) continue;
            await Task.WhenAll(belongings.RefreshAsync(sessionCanceller), repository.RefreshIncomeAsync(), FinishClaimAsync(districtId));
        }
    }

    public async Task StartHeistAsync(HeistLocationEntity heist, CancellationToken canceller)
    {
        await ClaimLastRunAsync(canceller);
        await repository.StartHeistAsync(heist, canceller);
        heist.RequiredEnergy.Consume();
    }

    public async Task StartRiotAsync(RiotLocationEntity riot, CancellationToken canceller)
    {
        await ClaimLastRunAsync(canceller);
        await repository.StartRiotAsync(riot, canceller);
    }

    public async Task StartRaidAsync(RaidLocationEntity raid, CancellationToken canceller)
    {
        await ClaimLastRunAsync(canceller);
        await repository.StartRaidAsync(raid, canceller);
        raid.RequiredEnergy.Consume();
    }

    public async Task StartMissionAsync(MissionLocationEntity mission, CancellationToken canceller)
    {
        var (timer, slotIndex) = await repository.StartMissionAsync(mission, canceller);
        mission.Start(timer, slotIndex);
    }

    public async Task<Reward> RushRaidAsync(RaidLocationEntity raid, CancellationToken canceller)
    {
        var reward = await repository.RushRaidAsync(raid, canceller);
        raid.RushConfig.RequiredEnergy.Consume();
        return reward;
    }

    /// <summary>Ends the run and receives its loot. After a failure it is safe to call again: the loot is paid once.</summary>
    /// <param name="boughtBack">The run has failed, and the player pays to keep its resources. The location stays open.</param>
    public async Task CompleteHeistAsync(HeistId id, bool bonus, CancellationToken canceller, bool boughtBack = false)
    {
        await repository.CompleteHeistAsync(id, bonus, canceller, boughtBack);
        if (repository.TryGet(id, out var heist) && heist.Completed) EnablePendingStatus(heist);
    }

    /// <inheritdoc cref="CompleteHeistAsync"/>
    public async Task CompleteRiotAsync(RiotId id, CancellationToken canceller, bool boughtBack = false)
    {
        await repository.CompleteRiotAsync(id, canceller, boughtBack);
        if (repository.TryGet(id, out var riot) && riot.Completed) EnablePendingStatus(riot);
    }

    /// <inheritdoc cref="CompleteHeistAsync"/>
    public Task<Reward> CompleteRaidAsync(RaidId id, bool bonus, CancellationToken canceller, bool boughtBack = false) =>
        repository.CompleteRaidAsync(id, bonus, canceller, boughtBack);

    public async Task<Reward> ClaimDistrictAsync(string cityId, string districtId, CancellationToken canceller)
    {
        Reward reward;
        try
        {
            reward = await repository.ClaimDistrictAsync(cityId, districtId, canceller);
        }
        catch
        {
            _failedClaims.Add((cityId, districtId));
            throw;
        }
        _failedClaims.Remove((cityId, districtId));
        await FinishClaimAsync(districtId);
        return reward;
    }

    public async Task<Reward> ClaimMissionAsync(MissionLocationEntity mission, CancellationToken canceller)
    {
        var reward = await repository.ClaimMissionAsync((MissionId)mission.Id, canceller);
        if (mission.Timer is { } timer) timerRepository.Remove(timer.Id);
        mission.Claim();
        return reward;
    }

    /// <summary>Keeps a won heist or riot on the map until the player has claimed it there.</summary>
    public void EnablePendingStatus(ILocationEntity? location) => SetPending(location, true);

    public void DisablePendingStatus(ILocationEntity? location) => SetPending(location, false);

    private static void SetPending(ILocationEntity? location, bool pending)
    {
        if (location is HeistLocationEntity heist) heist.Patch(new HeistPatchRequest(pending));
        else if (location is RiotLocationEntity riot) riot.Patch(new RiotPatchRequest(pending));
    }

    /// <summary>The server drops a run when the next one starts, so no run starts before a won one is claimed.</summary>
    private async Task ClaimLastRunAsync(CancellationToken canceller)
    {
        if (unclaimedRun.Exists) await RefreshAsync(includeConfig: false, resetRiotStartedAt: true, canceller);
        if (unclaimedRun.Exists) throw new RpcException("The last run is won but not claimed yet");
    }

    private async Task FinishClaimAsync(string districtId)
    {
        if (districtId == RAID_UNLOCK_DISTRICT_ID && !featureService.Unlocked(FeatureConstants.RAIDS))
            await Retry.OnceThenInBackground(UnlockRaids, sessionCanceller);
        OnDistrictClaimed.TryInvoke(districtId);
    }

    private async Task UnlockRaids(CancellationToken canceller)
    {
        await featureService.UnlockAsync(FeatureConstants.RAIDS, canceller);
        featureIntroductionService.Request(RAID_FEATURE_INTRODUCTION_ID);
    }
}
