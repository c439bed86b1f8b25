/*
 * Holds the rules for rolling equipment as plain data: weights for rarities and stars, ranges for
 * modifiers, and pity thresholds. RewardSystem receives it with a refresh that asks for the config
 * and exposes it as Config; nothing here draws anything. Sections that the JSON leaves out keep
 * their empty defaults, so readers find empty maps there instead of null.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace Tarnwick.Server.Rewards;

/// <summary>How equipment is rolled. Weights are in ten-thousandths.</summary>
public sealed class RewardSystemConfig
{
    [JsonPropertyName("roll_weight")] public RollRarityConfig Rarities { get; set; } = new();
    [JsonPropertyName("roll_stars")] public RollStarConfig Stars { get; set; } = new();
    [JsonPropertyName("roll_modifiers")] public RollModifierConfig Modifiers { get; set; } = new();
    [JsonPropertyName("pity_definitions")] public Dictionary<string, PityDefinition> Pity { get; set; } = [];
}

public sealed class RollRarityConfig
{
    /// <summary>
    /// Weight by rarity; 2500 stands for 25 percent.
    /// </summary>
    [JsonPropertyName("equipment")] public Dictionary<string, long> Equipment { get; set; } = [];
}

public sealed class RollStarConfig
{
    /// <summary>Weight by star count, by rarity.</summary>
    [JsonPropertyName("equipment")] public Dictionary<string, Dictionary<int, int>> Equipment { get; set; } = [];
}

public sealed class RollModifierConfig
{
    [JsonPropertyName("equipment")] public EquipmentPayload Equipment { get; set; } = new();

    public sealed class EquipmentPayload
    {
        /// <summary>
        /// Sets, rarities and stats are nested in that order, so Sets[set][rarity][stat] gives one
        /// range.
        /// </summary>
        [JsonPropertyName("sets")] public Dictionary<string, RarityModifiers> Sets { get; set; } = [];
    }

    /// <summary>By rarity.</summary>
    public sealed class RarityModifiers : Dictionary<string, Modifiers>;

    /// <summary>By stat.</summary>
    public sealed class Modifiers : Dictionary<string, Modifier>;

    public sealed class Modifier
    {
        [JsonPropertyName("min")] public int Min { get; set; }
        [JsonPropertyName("max")] public int Max { get; set; }
    }
}

public sealed class PityDefinition
{
    [JsonPropertyName("id")] public string Id { get; set; } = "";
    /// <summary>
    /// Thresholds by rarity, in the same number type as the draw counters in RewardSystem.Pity.
    /// </summary>
    [JsonPropertyName("rarity_rules")] public Dictionary<string, Rarity> Rarities { get; set; } = [];

    public sealed class Rarity
    {
        [JsonPropertyName("threshold")] public long Threshold { get; set; }
    }
}
