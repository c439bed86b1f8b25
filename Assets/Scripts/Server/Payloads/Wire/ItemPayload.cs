/*
 * Describes an item as JSON: its texts, sets and stacking limits, and free-form properties split
 * into a text map and a number map.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace Tarnwick.Server.Payloads;

/// <summary>An item definition.</summary>
public record struct ItemPayload
{
    [JsonPropertyName("name")] public string Name { get; set; }
    [JsonPropertyName("description")] public string Description { get; set; }
    [JsonPropertyName("category")] public string Category { get; set; }
    /// <summary>
    /// The struct sets no defaults, so this list and both property maps are null when their keys
    /// are missing.
    /// </summary>
    [JsonPropertyName("item_sets")] public List<string> ItemSets { get; set; }
    [JsonPropertyName("max_count")] public int MaxCount { get; set; }
    [JsonPropertyName("stackable")] public bool Stackable { get; set; }
    [JsonPropertyName("consumable")] public bool Consumable { get; set; }
    [JsonPropertyName("string_properties")] public Dictionary<string, string> StringProperties { get; set; }
    [JsonPropertyName("numeric_properties")] public Dictionary<string, float> NumericProperties { get; set; }
}
