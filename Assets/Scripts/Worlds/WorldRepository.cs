/*
 * Looks up cities, districts and locations, and turns the player's actions into requests to the
 * server system. Each lookup goes down from the city, and the first one for a city builds it from
 * the configuration, caches it and replays the system's records through the handlers of the other
 * half. The calls patch no model themselves. Both halves share the entity cache and the riot
 * timers. The system must have its configuration before this is constructed, or the constructor
 * throws.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Tickwell.Timers;
using Engine;
using Tarnwick.Core;
using Tarnwick.Core.Timers;
using Tarnwick.Server.Core;
using Tarnwick.Server.Worlds;
using Tarnwick.Utility.Repository;
using Tarnwick.Worlds.Cities;
using Tarnwick.Worlds.Districts;
using Tarnwick.Worlds.Locations.Heists;
using Tarnwick.Worlds.Locations.Missions;
using Tarnwick.Worlds.Locations.Raids;
using Tarnwick.Worlds.Locations.Riots;

namespace Tarnwick.Worlds;

/// <summary>
/// The live model of the cities. A city is built when it is first asked for, and from then on patched in place by the server's replies
/// and notifications. This half looks up and calls; the other half patches.
/// </summary>
public sealed partial class WorldRepository(
    ILogger logger, WorldSystem system, WorldFactory factory, Supervisor supervisor, RewardMapper rewardMapper, TimerRepository timerRepository,
    ServerNotificationService notifications) : IInitialize, IDisposable
{
    /// <summary>
    /// Keyed by city id and filled only by the city lookup below. The handlers of the other half
    /// find their targets here.
    /// </summary>
    private readonly Dictionary<string, CityEntity> _entityCache = [];
    private readonly RiotTimers _riotTimers = new(supervisor);

    public WorldConfig Config { get; } = new(system.Config ?? throw new InvalidOperationException("The server has sent no world configuration."));

    public bool TryGet(string cityId, [NotNullWhen(true)] out CityEntity? city)
    {
        if (_entityCache.TryGetValue(cityId, out city)) return true;
        // An id without a definition gives false and a null city, and nothing is cached, so the
        // next lookup tries again.
        if (!Config.TryGet(cityId, out var definition))
        {
            logger.Warning($"City {cityId} was not found in config");
            return false;
        }
        // Cached before the records are applied, because the handlers look the city up in the
        // cache. In the other order they would skip each record with a warning.
        _entityCache[cityId] = city = factory.Create(cityId, definition, Config);
        // A city without records still counts as found. It stays as the configuration describes
        // it.
        if (!system.TryGet(cityId, out var records)) return true;
        // These are the handlers that also serve live updates, so a new city and a later change
        // take the same path.
        OnHeistsUpdated(records.Heists.Values);
        OnRiotsUpdated(records.Riots.Values);
        OnMissionsUpdated(records.Missions.Values);
        OnDistrictsUpdated(records.Districts.Values);
        return true;
    }

    public bool TryGet(string cityId, string districtId, [NotNullWhen(true)] out DistrictEntity? district)
    {
        // Set first because the second lookup is skipped when the city is missing, and an out
        // parameter must have a value on each path.
        district = null;
        return TryGet(cityId, out var city) && city.TryGet(districtId, out district);
    }

    public bool TryGet(HeistId id, [NotNullWhen(true)] out HeistLocationEntity? heist)
    {
        heist = null;
        // The id carries all three keys. This can build the city as a side effect, and the type of
        // the out argument decides which kind of location is looked up.
        return TryGet(id.CityId, id.DistrictId, out var district) && district.TryGet(id.Value, out heist);
    }

    public bool TryGet(RiotId id, [NotNullWhen(true)] out RiotLocationEntity? riot)
    {
        riot = null;
        return TryGet(id.CityId, id.DistrictId, out var district) && district.TryGet(id.Value, out riot);
    }

    public bool TryGet(RaidId id, [NotNullWhen(true)] out RaidLocationEntity? raid)
    {
        raid = null;
        return TryGet(id.CityId, id.DistrictId, out var district) && district.TryGet(id.Value, out raid);
    }

    /// <summary>
    /// The task carries no result. Callers wait for it and then read the models.
    /// </summary>
    public Task RefreshAsync(bool includeConfig, bool resetRiotStartedAt, CancellationToken canceller) =>
        system.RefreshAsync(new ListWorldLocationsRequest { IncludeConfig = includeConfig, ResetRiotStartedAt = resetRiotStartedAt }, canceller);

    public Task RefreshIncomeAsync() => system.RefreshIncomeAsync();

    public Task StartHeistAsync(HeistLocationEntity heist, CancellationToken canceller) =>
        system.StartHeistAsync(new() { CityId = heist.Id.CityId, DistrictId = heist.Id.DistrictId, HeistId = heist.Id.Value }, canceller);

    public async Task StartRiotAsync(RiotLocationEntity riot, CancellationToken canceller)
    {
        // Tells the riot timers that a start is under way. The call is awaited inside the try, so
        // the flag stays up until the reply is in, and it is lowered after a failure or
        // cancellation too.
        _riotTimers.StartingRiot = true;
        try
        {
            await system.StartRiotAsync(new() { RiotId = riot.Id.Value }, canceller);
        }
        finally
        {
            _riotTimers.StartingRiot = false;
        }
    }

    public Task StartRaidAsync(RaidLocationEntity raid, CancellationToken canceller) =>
        system.StartRaidAsync(new() { CityId = raid.Id.CityId, DistrictId = raid.Id.DistrictId, RaidId = raid.Id.Value }, canceller);

    public async Task<(Timer Timer, int SlotIndex)> StartMissionAsync(MissionLocationEntity mission, CancellationToken canceller)
    {
        var (timer, slotIndex) = await system.StartMissionAsync(new() { CityId = mission.Id.CityId, DistrictId = mission.Id.DistrictId }, canceller);
        // Exchanges the timer in the reply for the one that the timer repository holds under the
        // same id. It must be there by the time the call returns.
        return (timerRepository.Get(new TimerId(timer.Id))!, slotIndex);
    }

    /// <summary>
    /// The server's reply is mapped to a reward. If the call fails, the exception reaches the
    /// caller and there is no reward.
    /// </summary>
    public async Task<Reward> RushRaidAsync(RaidLocationEntity raid, CancellationToken canceller) =>
        rewardMapper.Map(await system.RushRaidAsync(new() { CityId = raid.Id.CityId, DistrictId = raid.Id.DistrictId, RaidId = raid.Id.Value }, canceller));

    public Task CompleteHeistAsync(HeistId id, bool bonus, CancellationToken canceller, bool boughtBack = false) =>
        system.CompleteHeistAsync(new() { CityId = id.CityId, DistrictId = id.DistrictId, HeistId = id.Value, WithBonus = bonus, BoughtBack = boughtBack },
            canceller);

    public async Task CompleteRiotAsync(RiotId id, CancellationToken canceller, bool boughtBack = false)
    {
        await system.CompleteRiotAsync(new() { RiotId = id.Value, BoughtBack = boughtBack }, canceller);
        // The claim is a second request, sent only if the model shows the riot as completed after
        // the first. A riot that is still open after being bought back therefore gets no claim. If
        // the claim fails, this method fails although the completion went through.
        if (TryGet(id, out var riot) && riot.Completed) await system.ClaimRiotAsync(new() { RiotId = id.Value }, canceller);
    }

    public async Task<Reward> CompleteRaidAsync(RaidId id, bool bonus, CancellationToken canceller, bool boughtBack = false) =>
        rewardMapper.Map(await system.CompleteRaidAsync(
            new() { CityId = id.CityId, DistrictId = id.DistrictId, RaidId = id.Value, WithBonus = bonus, BoughtBack = boughtBack }, canceller));

    /// <summary>
    /// City and district are enough to name a mission, as a district has a single mission entity.
    /// </summary>
    public async Task<Reward> ClaimMissionAsync(MissionId id, CancellationToken canceller) =>
        rewardMapper.Map(await system.ClaimMissionAsync(new() { CityId = id.CityId, DistrictId = id.DistrictId }, canceller));

    public async Task<Reward> ClaimDistrictAsync(string cityId, string districtId, CancellationToken canceller) =>
        rewardMapper.Map(await system.ClaimDistrictAsync(new() { CityId = cityId, DistrictId = districtId }, canceller));
}
