/*
 * Holds five stats as floats; one that is missing from the JSON stays 0. ToEnumerable lists them
 * by name for callers that treat them alike.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace Tarnwick.Server.Businesses.Payloads.Definitions;

/// <summary>The five stats of a business, or of one of its components.</summary>
public record struct BusinessStatsDefinition
{
    [JsonPropertyName("power")] public float Power { get; set; }
    [JsonPropertyName("income")] public float Income { get; set; }
    [JsonPropertyName("efficiency")] public float Efficiency { get; set; }
    [JsonPropertyName("comfort")] public float Comfort { get; set; }
    [JsonPropertyName("capacity")] public float Capacity { get; set; }

    /// <summary>
    /// The names repeat the JSON names and zeros are listed too. A new stat must be added here as
    /// well as above.
    /// </summary>
    public readonly IEnumerable<KeyValuePair<string, float>> ToEnumerable() =>
        [new("power", Power), new("income", Income), new("efficiency", Efficiency), new("comfort", Comfort), new("capacity", Capacity)];
}
