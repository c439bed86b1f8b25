/*
 * Describes the configuration that comes with the list of businesses. BusinessConfig maps keys to
 * the definitions of businesses and components; a business definition holds one entry for each
 * upgrade, which can name components to unlock. BusinessSystem starts with an empty instance and
 * replaces it whole when a reply brings another. The class gives its own maps empty defaults, but
 * the structs inside have none, so their maps, arrays and texts are null until JSON fills them.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Tarnwick.Server.Payloads;

namespace Tarnwick.Server.Businesses.Payloads.Definitions;

/// <summary>All kinds of business and component, and the formulas that game and server both compute.</summary>
public sealed class BusinessConfig
{
    /// <summary>
    /// The JSON name is "client_properties", unlike the property's own. In an empty configuration
    /// the formula maps below it are null.
    /// </summary>
    [JsonPropertyName("client_properties")] public PropertiesPayload Properties { get; set; }
    [JsonPropertyName("additional_properties")] public AdditionalPropertiesPayload AdditionalProperties { get; set; }
    [JsonPropertyName("instant_upgrade_cost_per_minute")] public ResourcesPayload InstantUpgradeCostPerMinute { get; set; } = new();
    [JsonPropertyName("max_business_level")] public int MaxBusinessLevel { get; set; }
    /// <summary>
    /// The definitions are structs, so a failed TryGetValue gives one whose texts and levels are
    /// null; go by the returned bool.
    /// </summary>
    [JsonPropertyName("businesses")] public Dictionary<string, BusinessDefinition> Businesses { get; set; } = [];
    [JsonPropertyName("components")] public Dictionary<string, BusinessComponentDefinition> Components { get; set; } = [];

    public record struct PropertiesPayload
    {
        [JsonPropertyName("formulas")] public FormulasPayload Formulas { get; set; }

        public record struct FormulasPayload
        {
            /// <summary>
            /// The formulas arrive as texts under a name, one map for businesses and one for
            /// components.
            /// </summary>
            [JsonPropertyName("business")] public Dictionary<string, string> Business { get; set; }
            [JsonPropertyName("component")] public Dictionary<string, string> Component { get; set; }
        }
    }

    /// <summary>
    /// JSON object keys are texts, so the serializer turns a key such as "3" into the level 3, and
    /// a key that isn't a whole number makes the reading fail.
    /// </summary>
    public record struct AdditionalPropertiesPayload
    {
        /// <summary>The keys are business levels.</summary>
        [JsonPropertyName("income_rates")] public Dictionary<int, int> IncomeRates { get; set; }

        [JsonPropertyName("business_rates")] public Dictionary<string, float> BusinessRates { get; set; }
    }
}

public record struct BusinessDefinition
{
    [JsonPropertyName("id")] public string Id { get; set; }
    [JsonPropertyName("title")] public string Title { get; set; }
    [JsonPropertyName("description")] public string Description { get; set; }
    [JsonPropertyName("stats")] public BusinessStatsDefinition Stats { get; set; }
    /// <summary>
    /// Null when the definition doesn't have the field, so check before looping.
    /// </summary>
    [JsonPropertyName("parent_businesses")] public string[]? ParentBusinesses { get; set; }

    /// <summary>Entry i is the upgrade from level i to level i + 1.</summary>
    [JsonPropertyName("levels")] public LevelPayload[] Levels { get; set; }

    [JsonPropertyName("yield")] public ResourcesPayload Yield { get; set; }

    /// <summary>
    /// With three entries the indices 0, 1 and 2 lead to levels 1, 2 and 3. At level 3 there is no
    /// further entry, so compare the level with the array's length before using it as an index.
    /// </summary>
    public record struct LevelPayload
    {
        [JsonPropertyName("duration")] public long Duration { get; set; }
        [JsonPropertyName("cost")] public ResourcesPayload Cost { get; set; }
        /// <summary>
        /// Null for a level whose JSON has no unlocks.
        /// </summary>
        [JsonPropertyName("unlock_components")] public ComponentUnlock[]? Unlocks { get; set; }

        public record struct ComponentUnlock
        {
            [JsonPropertyName("id")] public string Id { get; set; }
            [JsonPropertyName("level")] public int Level { get; set; }
        }
    }
}

public record struct BusinessComponentDefinition
{
    [JsonPropertyName("id")] public string Id { get; set; }
    [JsonPropertyName("title")] public string Title { get; set; }
    [JsonPropertyName("description")] public string Description { get; set; }
    [JsonPropertyName("required")] public bool Required { get; set; }
    /// <summary>
    /// A component has this single cost entry, where a business has one for each level.
    /// </summary>
    [JsonPropertyName("upgrade_cost")] public ResourcesPayload UpgradeCost { get; set; }
    /// <summary>
    /// These are read from "modifiers", while a business has its own under "stats"; the type is the
    /// same for both.
    /// </summary>
    [JsonPropertyName("modifiers")] public BusinessStatsDefinition Stats { get; set; }
}
