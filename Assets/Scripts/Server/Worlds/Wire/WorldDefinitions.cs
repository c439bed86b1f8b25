/*
 * Carries the designed side of the world, from cities down to single heists and raids, as one tree
 * that WorldSystem takes from a list reply and keeps as its Config. Cities, districts, heists and
 * raids hold no id of their own, so the dictionary key above an entry is the only place to learn
 * it. The player's progress arrives apart from this, in the payloads of the same namespace. The
 * names in the attributes are the contract with the server, and some differ from the C# names.
 * Equality compares the dictionaries by reference, so two parsed copies of one config don't count
 * as equal.
 */
using System.Collections.Generic;
using System.Text.Json;
using System.Text.Json.Serialization;
using Tarnwick.Server.Payloads;

namespace Tarnwick.Server.Worlds;

public sealed class WorldConfigPayload
{
    /// <summary>
    /// Starts as an empty dictionary, so a config without this key can still be looped over.
    /// </summary>
    [JsonPropertyName("cities")] public IReadOnlyDictionary<string, CityDefinition> Cities { get; set; } = new Dictionary<string, CityDefinition>();
    [JsonPropertyName("heist")] public HeistConfigPayload Heist { get; set; }
    [JsonPropertyName("riot")] public RiotConfigPayload Riot { get; set; }
    [JsonPropertyName("mission")] public MissionConfigPayload Mission { get; set; }
}

/// <summary>Raids use the same durations, which are in seconds.</summary>
public record struct HeistConfigPayload
{
    [JsonPropertyName("duration")] public long Duration { get; set; }
    [JsonPropertyName("alarm_duration")] public long AlarmDuration { get; set; }
    /// <summary>
    /// Required is checked only when the JSON has a "heist" object. Without one the whole struct
    /// stays at its default, with durations of 0 and a null formula.
    /// </summary>
    [JsonPropertyName("penalty_formula")] public required string PenaltyFormula { get; set; }
}

public record struct RiotConfigPayload
{
    [JsonPropertyName("duration")] public long Duration { get; set; }
    [JsonPropertyName("alarm_duration")] public long AlarmDuration { get; set; }
}

public record struct MissionConfigPayload
{
    [JsonPropertyName("max_active")] public int MaxActive { get; set; }
}

public record struct CityDefinition
{
    [JsonPropertyName("title")] public required string Title { get; set; }
    [JsonPropertyName("description")] public required string Description { get; set; }
    [JsonPropertyName("districts")] public required IReadOnlyDictionary<string, DistrictDefinition> Districts { get; set; }
}

public record struct DistrictDefinition
{
    /// <summary>
    /// A dictionary promises no order, so the place among the city's districts has to travel as a
    /// value.
    /// </summary>
    [JsonPropertyName("order")] public int Order { get; set; }
    [JsonPropertyName("is_base_district")] public bool Base { get; set; }
    [JsonPropertyName("title")] public required string Title { get; set; }
    [JsonPropertyName("description")] public required string Description { get; set; }
    [JsonPropertyName("completion_reward")] public RewardDefinitionPayload CompletionReward { get; set; }
    [JsonPropertyName("heists")] public required IReadOnlyDictionary<string, HeistDefinition> Heists { get; set; }
    [JsonPropertyName("raids")] public required IReadOnlyDictionary<string, RaidDefinition> Raids { get; set; }
    /// <summary>
    /// A struct can't be null, so a district without a mission in its JSON still has one here, with
    /// a duration of 0.
    /// </summary>
    [JsonPropertyName("mission")] public MissionDefinition Mission { get; set; }
    [JsonPropertyName("max_riots")] public int MaxRiots { get; set; }
}

public record struct HeistDefinition
{
    [JsonPropertyName("order")] public int Order { get; set; }
    [JsonPropertyName("title")] public required string Title { get; set; }
    [JsonPropertyName("description")] public required string Description { get; set; }
    [JsonPropertyName("level_id")] public required string LevelId { get; set; }
    [JsonPropertyName("required_energy")] public required IReadOnlyDictionary<string, int> RequiredEnergy { get; set; }
    /// <summary>
    /// The values stay raw JSON, so their shapes may differ from key to key and a reader has to
    /// check the kind first. Null means that nothing was sent, which is not the same as an empty
    /// dictionary.
    /// </summary>
    [JsonPropertyName("additional_properties")] public IReadOnlyDictionary<string, JsonElement>? AdditionalProperties { get; set; }
}

public record struct RaidDefinition
{
    [JsonPropertyName("title")] public required string Title { get; set; }
    [JsonPropertyName("description")] public required string Description { get; set; }
    [JsonPropertyName("level_id")] public required string LevelId { get; set; }
    [JsonPropertyName("required_energy")] public required IReadOnlyDictionary<string, int> RequiredEnergy { get; set; }
    [JsonPropertyName("additional_properties")] public IReadOnlyDictionary<string, JsonElement>? AdditionalProperties { get; set; }
    [JsonPropertyName("rush")] public required RaidRushDefinition Rush { get; set; }
}

public record struct RaidRushDefinition
{
    /// <summary>
    /// Kept apart from the raid's own RequiredEnergy, so a change to one cost leaves the other as
    /// it is.
    /// </summary>
    [JsonPropertyName("required_energy")] public required IReadOnlyDictionary<string, int> RequiredEnergy { get; set; }
    [JsonPropertyName("base_reward")] public RewardDefinitionPayload BaseReward { get; set; }
    [JsonPropertyName("bonus_reward")] public RewardDefinitionPayload BonusReward { get; set; }
}

public record struct MissionDefinition
{
    [JsonPropertyName("duration")] public long Duration { get; set; }
    [JsonPropertyName("completion_reward")] public RewardDefinitionPayload Reward { get; set; }
    [JsonPropertyName("additional_properties")] public IReadOnlyDictionary<string, JsonElement>? AdditionalProperties { get; set; }
}
