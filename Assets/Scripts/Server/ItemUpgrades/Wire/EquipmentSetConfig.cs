/*
 * Describes an equipment set as read from JSON, with its stats and the bonuses for wearing several
 * pieces. Properties missing from the JSON keep their empty defaults instead of becoming null.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace Tarnwick.Server.ItemUpgrades.Configs;

public sealed class EquipmentSetConfig
{
    [JsonPropertyName("id")] public string Id { get; set; } = "";
    [JsonPropertyName("name")] public string Name { get; set; } = "";
    [JsonPropertyName("description")] public string Description { get; set; } = "";
    [JsonPropertyName("stats")] public Dictionary<string, int> Stats { get; set; } = [];

    /// <summary>By number of worn pieces.</summary>
    [JsonPropertyName("bonus_stats")] public Dictionary<int, Dictionary<string, int>> Bonuses { get; set; } = [];
}
