/*
 * Carries server records over into the cached city models. Initialize subscribes to four update
 * events of the system and to notifications, and Dispose removes the same five. The other half
 * also calls the update handlers directly when it has just built a city. Each handler finds its
 * district through CachedDistrict and skips a record when that returns null. Changes to riots are
 * passed on to the riot timers as well.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json;
using Corvane.Tickwell.Timers;
using Engine;
using Tarnwick.Server.Core;
using Tarnwick.Server.Transport;
using Tarnwick.Server.Worlds;
using Tarnwick.Worlds.Districts;
using Tarnwick.Worlds.Locations.Heists;
using Tarnwick.Worlds.Locations.Missions;
using Tarnwick.Worlds.Locations.Riots;
using Codes = Tarnwick.Server.Core.ServerNotificationConstants.Codes;

namespace Tarnwick.Worlds;

public sealed partial class WorldRepository
{
    public void Initialize()
    {
        system.OnDistrictsUpdated += OnDistrictsUpdated;
        system.OnHeistsUpdated += OnHeistsUpdated;
        system.OnRiotsUpdated += OnRiotsUpdated;
        system.OnMissionsUpdated += OnMissionsUpdated;
        notifications.OnReceived += OnNotification;
    }

    public void Dispose()
    {
        system.OnDistrictsUpdated -= OnDistrictsUpdated;
        system.OnHeistsUpdated -= OnHeistsUpdated;
        system.OnRiotsUpdated -= OnRiotsUpdated;
        system.OnMissionsUpdated -= OnMissionsUpdated;
        notifications.OnReceived -= OnNotification;
    }

    private void OnDistrictsUpdated(IEnumerable<DistrictPayload> records)
    {
        foreach (var record in records)
            CachedDistrict(record.CityId, record.Id)?.Patch(
                new DistrictPatchRequest(record.CompletedAt, record.ClaimedAt, record.RaidsUnlockedAt, record.RewardGrantedAt));
    }

    private void OnHeistsUpdated(IEnumerable<HeistPayload> records)
    {
        foreach (var record in records)
        {
            if (CachedDistrict(record.CityId, record.DistrictId) is not { } district) continue;
            // Unlike a riot, a heist is not created here. An unknown one is only logged.
            if (district.TryGet(record.Id, out HeistLocationEntity? heist)) heist.Patch(new HeistPatchRequest(CompletedAt: record.CompletedAt));
            else logger.Warning($"Heist {record.Id} was not found in cache");
        }
    }

    private void OnMissionsUpdated(IEnumerable<MissionPayload> records)
    {
        foreach (var record in records)
            if (record.TimerId is { Length: > 0 } timerId && CachedDistrict(record.CityId, record.DistrictId) is { } district)
                district.MissionEntity.Patch(new MissionPatchRequest(timerRepository.Get(new TimerId(timerId)), record.SlotIndex));
    }

    private void OnRiotsUpdated(IEnumerable<RiotPayload> records)
    {
        // The timers are updated once all records are in, and once for each district: two riots in
        // the same one lead to a single update.
        var changed = new List<DistrictEntity>();
        foreach (var record in records)
        {
            if (CachedDistrict(record.CityId, record.DistrictId) is not { } district) continue;
            // A riot that the district doesn't know yet is created from the record. The factory
            // may return null, and then the record is skipped.
            if (!district.TryGet(record.Id, out RiotLocationEntity? riot))
                riot = factory.Create(new RiotId(record.Id, district.Id, district.CityId), record, Config);
            if (riot is null) continue;
            riot.Patch(new RiotPatchRequest(CompletedAt: record.CompletedAt));
            // This also runs for a riot that the district already holds, and the result is not
            // used.
            district.TryAddRiot(riot);
            changed.Add(district);
        }
        foreach (var district in changed.Distinct()) _riotTimers.Update(district);
    }

    private void OnNotification(ServerNotification notification)
    {
        logger.Info($"[WorldRepository] Received notification {notification.Code}");
        try
        {
            // The content is parsed only for these two codes, and inside the try, so malformed
            // content is logged instead of thrown at the sender of the event.
            if (notification.Code == Codes.RIOT_STARTED) OnRiotsUpdated([Riot()]);
            else if (notification.Code == Codes.RIOT_OVERDUE) OnRiotOverdue(Riot());
        }
        catch (Exception failure)
        {
            logger.Error($"[WorldRepository] Failed to handle notification {notification.Code}:\n{failure}");
        }

        RiotPayload Riot() => JsonSerializer.Deserialize<RiotPayload>(notification.Content, WireJson.Options);
    }

    private void OnRiotOverdue(RiotPayload record)
    {
        // Comes before the lookup, so the income is refreshed even if the city is not cached.
        // Nothing here waits for it.
        RefreshIncomeAsync().Forget();
        if (CachedDistrict(record.CityId, record.DistrictId, $"city {record.CityId}") is not { } district) return;
        if (!district.TryGet(record.Id, out RiotLocationEntity? riot))
        {
            logger.Warning($"Riot {record.Id} was not found in district {district.Id}");
            return;
        }
        riot.Patch(new RiotPatchRequest(Destroyed: true));
        district.RemoveRiot(record.Id);
        // A riot that was put down earlier may still wait for its stamp on the map. It doesn't save the district.
        if (district.RiotCount > district.CompletedRiotCount) return;

        // Reached only when no open riot is left. With 2 riots of which 1 is completed, 2 > 1 has
        // already returned; with 1 of 1, or with none, the district falls and a running timer is
        // expired.
        if (district.RiotTimer is { Completed: false }) _riotTimers.Expire(district);
        // The fall sets the completion of the heists, and the completion and claim of the
        // district, back to 0. The stamps for raids and the reward are not passed.
        foreach (var heist in district.Heists) heist.Patch(new HeistPatchRequest(Pending: false, CompletedAt: 0));
        district.Patch(new DistrictPatchRequest(CompletedAt: 0, ClaimedAt: 0));
    }

    /// <summary>This builds no city. One that nobody has asked for yet is built later from the system's records.</summary>
    private DistrictEntity? CachedDistrict(string cityId, string districtId, string place = "cache")
    {
        // Reads the cache directly, because TryGet would build the city. Either miss is logged and
        // ends in null; the place argument only changes the wording of the warning.
        if (!_entityCache.TryGetValue(cityId, out var city)) logger.Warning($"City {cityId} was not found in cache");
        else if (city.TryGet(districtId, out var district)) return district;
        else logger.Warning($"District {districtId} was not found in {place}");
        return null;
    }
}
