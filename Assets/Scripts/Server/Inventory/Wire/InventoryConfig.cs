/*
 * Holds the item configuration that an inventory refresh can bring along, and which
 * InventorySystem keeps until a reply carries another.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Tarnwick.Server.ItemUpgrades.Configs;

namespace Tarnwick.Server.Inventory.Payloads;

/// <summary>
/// The initial values stand in for keys missing from the JSON, so readers find empty collections
/// there instead of null.
/// </summary>
public sealed class InventoryConfig
{
    [JsonPropertyName("sets")] public Dictionary<string, EquipmentSetConfig> Sets { get; set; } = [];
    [JsonPropertyName("items")] public Dictionary<string, InventoryItemPayload> Items { get; set; } = [];
    [JsonPropertyName("attributes")] public string[] Attributes { get; set; } = [];
    [JsonPropertyName("additional_properties")] public AdditionalPropertiesPayload AdditionalProperties { get; set; } = new();

    public sealed class AdditionalPropertiesPayload
    {
        [JsonPropertyName("stat_formulas")] public Dictionary<string, string> StatFormulas { get; set; } = [];
        [JsonPropertyName("rarities")] public Dictionary<string, float> Rarities { get; set; } = [];
        /// <summary>
        /// This key is spelled with a hyphen, unlike its neighbours with underscores. Serialization
        /// matches it literally.
        /// </summary>
        [JsonPropertyName("base-rarities")] public Dictionary<string, float> BaseRarities { get; set; } = [];
    }
}
