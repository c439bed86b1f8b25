using System;
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Tarnwick.Server.Payloads;

namespace Tarnwick.Server.ItemUpgrades.Configs;

public sealed class ItemUpgradeConfig
{
    [JsonPropertyName("tool")] public ToolUpgradeConfig Tool { get; set; } = new();
    [JsonPropertyName("vehicle")] public VehicleUpgradeConfig Vehicle { get; set; } = new();
    [JsonPropertyName("equipment")] public EquipmentUpgradeConfig Equipment { get; set; } = new();
}

public sealed class ToolUpgradeConfig
{
    /// <summary>What it takes to reach each level, by level number from "1".</summary>
    [JsonPropertyName("levels")] public Dictionary<string, LevelDefinition> Levels { get; set; } = [];

    public record struct LevelDefinition
    {
        [JsonPropertyName("cost")] public ResourcesPayload Cost { get; set; }
        [JsonPropertyName("duration")] public long Duration { get; set; }
    }
}

public sealed class VehicleUpgradeConfig
{
    public const string LevelCostFormulaKey = "level_cost_formula";

    /// <summary>The top level of each tier.</summary>
    [JsonPropertyName("level_requirements")] public int[] LevelRequirements { get; set; } = [];

    /// <summary>The stars that open each tier.</summary>
    [JsonPropertyName("shard_requirements")] public int[] ShardRequirements { get; set; } = [];

    [JsonPropertyName("level_cost")] public ResourcesPayload LevelCost { get; set; } = new();
    [JsonPropertyName("shard_cost")] public ResourcesPayload[] ShardCost { get; set; } = [];
    [JsonPropertyName("business_upgrade_requirements")] public BusinessUpgradeRequirement[] BusinessUpgradeRequirements { get; set; } = [];
    [JsonPropertyName("additional_properties")] public Dictionary<string, object?> Properties { get; set; } = [];

    /// <summary>Gives the factor on <see cref="LevelCost"/> from the vehicle's attributes "level" and "star-level".</summary>
    [JsonIgnore] public string LevelCostFormula => Properties.GetValueOrDefault(LevelCostFormulaKey)?.ToString() ?? "";

    /// <summary>True when a vehicle's next upgrade gives a level, false when it gives a star or when nothing is left.</summary>
    public bool GivesLevel(int level, int stars)
    {
        var tier = Array.FindIndex(LevelRequirements, top => level < top);
        return tier >= 0 && stars >= ShardRequirements[tier];
    }

    public record struct BusinessUpgradeRequirement
    {
        [JsonPropertyName("upgrade_level")] public int UpgradeLevel { get; set; }
        [JsonPropertyName("businesses")] public Dictionary<string, int> Businesses { get; set; }
    }
}

public sealed class EquipmentUpgradeConfig
{
    [JsonPropertyName("experience_requirement_per_level")] public int ExperienceRequirementPerLevel { get; set; }

    /// <summary>The share of its own experience that a burned piece passes on.</summary>
    [JsonPropertyName("saved_experience_after_burn")] public float SavedExperienceAfterBurn { get; set; }

    [JsonPropertyName("rarities")] public Dictionary<string, Rarity> Rarities { get; set; } = [];

    public record struct Rarity
    {
        [JsonPropertyName("max_level")] public int MaxLevel { get; set; }
        [JsonPropertyName("experience")] public int BaseExperience { get; set; }
    }
}
