/*
 * Carries the list of energies and the request to spend some as JSON. The reply maps a string key
 * to the state of one energy, and the request maps a string key to a whole amount.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace Tarnwick.Server.Backend;

public record struct EnergiesResponse
{
    /// <summary>
    /// In a default struct, or when the reply lacks the field, this is null in spite of its type.
    /// </summary>
    [JsonPropertyName("energies")] public IReadOnlyDictionary<string, EnergyPayload> Energies { get; set; }
}

public record struct EnergyPayload
{
    [JsonPropertyName("id")] public string Id { get; set; }
    [JsonPropertyName("current")] public int Current { get; set; }
    [JsonPropertyName("maximum")] public int Maximum { get; set; }
    /// <summary>Unix seconds; 0 when full.</summary>
    [JsonPropertyName("next_refill_at")] public long NextRefillAt { get; set; }
    /// <summary>"rarity", "title" and "description".</summary>
    [JsonPropertyName("additional_properties")] public IReadOnlyDictionary<string, string> AdditionalProperties { get; set; }
}

public record struct SpendEnergyRequest
{
    /// <summary>
    /// One request can name several energies; an object initializer must set the map.
    /// </summary>
    [JsonPropertyName("energies")] public required Dictionary<string, int> Energies { get; set; }
}
