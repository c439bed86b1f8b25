/*
 * Turns the server's definitions into the entities that the map works with. Creating a city builds
 * its districts in order, and each district gets its heists, raids and one mission. Riots are
 * created separately, one at a time. Level ids are looked up in the asset database and energy ids
 * in the energy repository, while durations of heists, raids and riots come from the shared
 * config, not from the single definition. The factory keeps no state between calls.
 */
using System.Collections.Generic;
using System.Linq;
using Corvane.Tickwell;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Levels;
using Tarnwick.Server.Energies;
using Tarnwick.Server.Worlds;
using Tarnwick.Utility.Repository;
using Tarnwick.Worlds.Cities;
using Tarnwick.Worlds.Districts;
using Tarnwick.Worlds.Locations;
using Tarnwick.Worlds.Locations.Heists;
using Tarnwick.Worlds.Locations.Missions;
using Tarnwick.Worlds.Locations.Raids;
using Tarnwick.Worlds.Locations.Riots;

namespace Tarnwick.Worlds;

/// <summary>Builds cities and riots from the server's definitions. A location whose level is unknown is logged and left out.</summary>
public sealed class WorldFactory(
    ILogger logger, AssetManager assetManager, RewardDefinitionMapper rewardDefinitionMapper, EnergyRepository energyRepository, ISatellite satellite)
{
    private AssetReference DefaultGangLogo => assetManager.Content.DefaultGangLogoSprite;

    /// <summary>
    /// The city's id is passed down to each level below, because the ids of heists, raids and
    /// missions all contain it.
    /// </summary>
    public CityEntity Create(string cityId, CityDefinition definition, WorldConfig config) =>
        new(cityId, definition.Title, definition.Description, CreateDistricts(cityId, definition, config));

    /// <summary>
    /// Returns null when the riot's level is unknown, so callers must handle a riot that can't be
    /// built. The three times come from the payload, but both durations come from the config.
    /// </summary>
    public RiotLocationEntity? Create(RiotId id, RiotPayload riot, WorldConfig config) =>
        FindLevel(riot.LevelId) is not { } level ? null : new RiotLocationEntity(id, new LocationProperties(riot.AdditionalProperties), satellite)
        {
            Title = "Riot",
            Description = "Stop the Riot",
            LevelRecord = level,
            CreatedAt = riot.CreatedAt,
            StartedAt = riot.StartedAt,
            DeadlineAt = riot.DeadlineAt,
            Duration = config.Riot.Duration,
            AlarmDuration = config.Riot.AlarmDuration,
        };

    private OrderedDictionary<string, DistrictEntity> CreateDistricts(string cityId, CityDefinition city, WorldConfig config)
    {
        var districts = new OrderedDictionary<string, DistrictEntity>();
        // Each district is given the one before it, and the first gets null. Sorting by Order must
        // therefore come before the linking: orders 3, 1, 2 are built as 1 with null, 2 with
        // district 1, and 3 with district 2. The dictionary keeps that same sequence. Districts
        // with equal Order stay in the sequence in which the definition lists them.
        DistrictEntity? previous = null;
        foreach (var (id, district) in city.Districts.OrderBy(entry => entry.Value.Order))
            districts[id] = previous = new DistrictEntity(CreateHeists(cityId, id, district, config), CreateRaids(cityId, id, district, config), previous)
            {
                Id = id,
                CityId = cityId,
                Order = district.Order,
                Base = district.Base,
                Title = district.Title,
                Description = district.Description,
                Logo = DefaultGangLogo,
                MissionEntity = CreateMission(new MissionId(id, cityId), district.Title, district.Mission),
            };
        return districts;
    }

    /// <summary>
    /// Keeps the heists in the sequence of the definition, without sorting. Order is only copied
    /// onto the entity, so code that needs the order must sort by it.
    /// </summary>
    private OrderedDictionary<string, HeistLocationEntity> CreateHeists(string cityId, string districtId, DistrictDefinition district, WorldConfig config)
    {
        var heists = new OrderedDictionary<string, HeistLocationEntity>();
        foreach (var (key, heist) in district.Heists)
        {
            // Only this heist is dropped. The district is still built, with an empty dictionary if
            // none of its levels are found.
            if (FindLevel(heist.LevelId) is not { } level) continue;
            // The key is unique only within its district, so the id joins it with the district and
            // city ids.
            heists[key] = new HeistLocationEntity(new HeistId(key, districtId, cityId), new LocationProperties(heist.AdditionalProperties))
            {
                Order = heist.Order,
                Title = heist.Title,
                Description = heist.Description,
                LevelRecord = level,
                RequiredEnergy = Energy(heist.RequiredEnergy),
                Duration = config.Heist.Duration,
                AlarmDuration = config.Heist.AlarmDuration,
                PenaltyFormula = config.Heist.PenaltyFormula,
            };
        }
        return heists;
    }

    /// <summary>
    /// Works as CreateHeists does, including the skipping of unknown levels, but a raid also gets a
    /// rush, with its own base reward, bonus reward and energy cost.
    /// </summary>
    private OrderedDictionary<string, RaidLocationEntity> CreateRaids(string cityId, string districtId, DistrictDefinition district, WorldConfig config)
    {
        var raids = new OrderedDictionary<string, RaidLocationEntity>();
        foreach (var (key, raid) in district.Raids)
        {
            if (FindLevel(raid.LevelId) is not { } level) continue;
            raids[key] = new RaidLocationEntity(new RaidId(key, districtId, cityId), new LocationProperties(raid.AdditionalProperties))
            {
                Title = raid.Title,
                Description = raid.Description,
                LevelRecord = level,
                RequiredEnergy = Energy(raid.RequiredEnergy),
                Duration = config.Heist.Duration,
                AlarmDuration = config.Heist.AlarmDuration,
                RushConfig = new RaidRushConfig(
                    rewardDefinitionMapper.Map(raid.Rush.BaseReward), rewardDefinitionMapper.Map(raid.Rush.BonusReward), Energy(raid.Rush.RequiredEnergy)),
            };
        }
        return raids;
    }

    /// <summary>
    /// A mission needs no level lookup, so it can't be left out as a heist or raid can. It takes
    /// its title from the district, and its duration from its own definition instead of the config.
    /// </summary>
    private MissionLocationEntity CreateMission(MissionId id, string title, MissionDefinition mission) =>
        new(id, title, (int)mission.Duration, rewardDefinitionMapper.Map(mission.Reward));

    /// <summary>
    /// Makes one container per entry: two energy ids with amounts 5 and 2 give two containers
    /// holding 5 and 2. An empty dictionary gives an empty array, which means no cost lines.
    /// </summary>
    private ItemContainer[] Energy(IReadOnlyDictionary<string, int> amounts) =>
        [.. amounts.Select(line => new ItemContainer(energyRepository.Get(line.Key), line.Value))];

    /// <summary>
    /// Logs the missing id and returns null instead of throwing, so that one bad id doesn't stop
    /// the whole city. Callers must check for null.
    /// </summary>
    private LevelRecord? FindLevel(string id)
    {
        if (!assetManager.Database.TryGet<LevelRecord>(id, out var level)) logger.Error($"[WorldFactory] Failed to find level record: {id}");
        return level;
    }
}
