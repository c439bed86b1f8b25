/*
 * Holds the settings of the world, turns its cities into linked districts and checks that the data
 * fits together. Chain sorts each city's districts and links each to the one before it, and
 * Districts keeps the result by id for Find and the other features. The public Check tests the
 * settings as a whole and then each district; its helpers compare levels, chests and energies with
 * the data of those features.
 */
using System.Collections.Generic;
using System.Linq;
using System.Text.Json;
using GameServer.Core;
using GameServer.Features.Chests;
using GameServer.Features.Economy;
using GameServer.Features.Objectives;
using GameServer.Features.Rewards;
using Tarnwick.Server.Worlds;

namespace GameServer.Features.World;

[GameData("world")]
internal sealed class WorldData : IGameData
{
    /// <summary>
    /// WorldFeature sends this to clients that ask for it, so values for the server alone belong in
    /// Server. Districts is built from it on first use and then kept, so cities changed later would
    /// not show there.
    /// </summary>
    public WorldConfigPayload Config { get; set; } = new();
    public ServerPart Server { get; set; } = new();

    /// <summary>The districts of all cities by id.</summary>
    public IReadOnlyDictionary<string, District> Districts => field ??= Config.Cities.SelectMany(Chain).DistinctBy(d => d.Id).ToDictionary(d => d.Id);

    /// <summary>
    /// The district is found by its id alone, but the city must match too. A known district named
    /// with the wrong city is refused just like an unknown one.
    /// </summary>
    public District Find(string cityId, string districtId) =>
        Districts.GetValueOrDefault(districtId) is { } found && found.CityId == cityId ? found : throw ServerError.BadInput("There is no such district.");

    public void Check(DataCheck check)
    {
        check.That(Districts.GetValueOrDefault("city-0-dis-2")?.CityId == "city-0", "config.cities", "city-0 with its district city-0-dis-2 is missing.");
        // This goes back to the cities as configured, because Districts has already dropped all
        // but the first of any districts with the same id.
        var all = Config.Cities.Values.SelectMany(city => city.Districts).ToList();
        // Ids must be unique across cities and across districts, heists and raids, since runs and
        // missions are stored by id without their city. A heist and a raid of the same name form a
        // group of two and are reported once.
        foreach (var twice in all.SelectMany(d => d.Value.Heists.Keys.Concat(d.Value.Raids.Keys).Append(d.Key)).GroupBy(id => id).Where(g => g.Count() > 1))
            check.That(false, "config.cities", $"{twice.Key} names two places.");
        // Runs adds both times to its grace of 60 seconds to get a run's longest life: a Duration
        // of 300 and an AlarmDuration of 60 give 420.
        check.That(Config.Heist.AlarmDuration > 0 && Config.Heist.AlarmDuration < Config.Heist.Duration, "config.heist", "alarm_duration is out of range.");
        check.That(Config.Riot.AlarmDuration > 0 && Config.Riot.AlarmDuration < Config.Riot.Duration, "config.riot", "alarm_duration is out of range.");
        check.That(Config.Mission.MaxActive > 0, "config.mission.max_active", "it must be above 0.");
        // With an Interval of 0, Riots.OnPlaying would find the district's next riot due again at
        // its very next call.
        check.That(Server.Riots is { FirstAfter: > 0, Interval: > 0, Deadline: > 0 }, "server.riots", "its times must be above 0.");
        CheckLevel(check, "server.riots.level_id", Server.Riots.LevelId, Runs.RiotCatalogues);
        foreach (var district in Districts.Values) Check(check, $"config.cities.{district.CityId}.districts.{district.Id}", district);
    }

    /// <summary>
    /// Each city starts a chain of its own, whose first district has no Previous. Orders 30, 10 and
    /// 20 give 10, then 20 linked to 10, then 30 linked to 20, so gaps between them don't matter.
    /// </summary>
    private static IEnumerable<District> Chain(KeyValuePair<string, CityDefinition> city)
    {
        District? previous = null;
        foreach (var (id, definition) in city.Value.Districts.OrderBy(district => district.Value.Order))
            yield return previous = new District(id, city.Key, definition, previous);
    }

    private static void Check(DataCheck check, string where, District district)
    {
        var definition = district.Definition;
        // Both sides must agree: a first district that isn't marked as base fails, and so does a
        // later one that is.
        check.That(definition.Base == (district.Previous == null), where, "the first district, and no other, is the base.");
        // This also works both ways, so a base with heists fails like any other district without
        // them.
        check.That(definition.Base == (definition.Heists.Count == 0), $"{where}.heists", "every district but the base is won by heists.");
        check.That(!definition.Base || definition.MaxRiots == 0, $"{where}.max_riots", "the base has no riots.");
        check.That(definition.Mission.Duration > 0, $"{where}.mission.duration", "it must be above 0.");
        check.Reward($"{where}.completion_reward", definition.CompletionReward);
        check.Reward($"{where}.mission.completion_reward", definition.Mission.Reward);
        foreach (var (id, heist) in definition.Heists) CheckRun(check, $"{where}.heists.{id}", heist.LevelId, heist.RequiredEnergy, heist.AdditionalProperties);
        foreach (var (id, raid) in definition.Raids)
        {
            CheckRun(check, $"{where}.raids.{id}", raid.LevelId, raid.RequiredEnergy, raid.AdditionalProperties);
            CheckEnergy(check, $"{where}.raids.{id}.rush", raid.Rush.RequiredEnergy);
            check.Reward($"{where}.raids.{id}.rush.base_reward", raid.Rush.BaseReward);
            check.Reward($"{where}.raids.{id}.rush.bonus_reward", raid.Rush.BonusReward);
        }
    }

    /// <summary>
    /// Heists and raids share this check because both start through Runs.StartHeist, which uses the
    /// same catalogues and reads the chests from the same properties.
    /// </summary>
    private static void CheckRun(
        DataCheck check, string where, string level, IReadOnlyDictionary<string, int> energy, IReadOnlyDictionary<string, JsonElement>? more)
    {
        CheckLevel(check, $"{where}.level_id", level, Runs.HeistCatalogues);
        CheckEnergy(check, where, energy);
        var chests = check.Data<ChestData>().Config.Chests;
        // Min and Max are both included and count from 0, so a chest with 3 variants allows a Max
        // of 2 but not 3. Runs.OpenChest later accepts just the variants in this range.
        foreach (var (id, variants) in ChestVariants.Of(more))
            check.That(chests.TryGetValue(id, out var chest) && variants.Min >= 0 && variants.Min <= variants.Max && variants.Max < chest.Variants.Count,
                $"{where}.additional_properties.chests.{id}", "there is no chest of this name with these variants.");
    }

    /// <summary>
    /// The level needs every catalogue named, because Runs passes them all to the objectives when a
    /// run starts. An unknown level fails before its catalogues are looked at.
    /// </summary>
    private static void CheckLevel(DataCheck check, string where, string level, string[] catalogues) =>
        check.That(check.Data<ObjectiveData>().Config.Collections.TryGetValue(level, out var found) && catalogues.All(found.ContainsKey),
            where, $"the objectives of {level} need the catalogues {string.Join(" and ", catalogues)}.");

    private static void CheckEnergy(DataCheck check, string where, IReadOnlyDictionary<string, int> energy) =>
        check.Known($"{where}.required_energy", "energy", energy.Keys, check.Data<EnergyData>().Server.Energies.Keys);

    public sealed class ServerPart
    {
        /// <summary>The offer that buys one more mission at a time.</summary>
        public string MissionSlotOffer { get; set; } = "";

        /// <summary>
        /// Left at its default, its times are 0 and Check reports them.
        /// </summary>
        public RiotRules Riots { get; set; } = new();
    }

    public sealed class RiotRules
    {
        /// <summary>The seconds of play from a district's claim to its first riot.</summary>
        public long FirstAfter { get; set; }

        /// <summary>The seconds of play from one riot to the next.</summary>
        public long Interval { get; set; }

        /// <summary>The seconds that the player has to answer. They also pass while the game is closed.</summary>
        public long Deadline { get; set; }

        /// <summary>
        /// Riots.Add copies this into each new riot, and the run is started from that copy.
        /// </summary>
        public string LevelId { get; set; } = "";
        /// <summary>
        /// These go into the riot's payload unchanged. Runs.StartRiot takes no chests from them, so
        /// a riot's run has none to open.
        /// </summary>
        public Dictionary<string, JsonElement> AdditionalProperties { get; set; } = [];
    }
}

/// <summary>A district's definition with its place in the world.</summary>
internal sealed record District(string Id, string CityId, DistrictDefinition Definition, District? Previous);

/// <summary>The variants of one kind of chest that a location may hold.</summary>
internal sealed record ChestVariants(int Min, int Max)
{
    /// <summary>
    /// Without properties, without a chests entry or with one that isn't an object, the result is
    /// empty, and a run started with it refuses every chest.
    /// </summary>
    public static Dictionary<string, ChestVariants> Of(IReadOnlyDictionary<string, JsonElement>? properties) =>
        properties?.GetValueOrDefault("chests") is { ValueKind: JsonValueKind.Object } chests
            ? chests.Deserialize<Dictionary<string, ChestVariants>>(StateJson.Options)!
            : [];
}
