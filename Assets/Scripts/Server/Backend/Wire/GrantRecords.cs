/*
 * Carries the two grant requests as JSON maps from a string key to a long amount, which an
 * initializer must set.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace Tarnwick.Server.Backend;

public record struct GrantCurrenciesRequest
{
    [JsonPropertyName("currencies")] public required Dictionary<string, long> Currencies { get; set; }
}

public record struct GrantItemsRequest
{
    [JsonPropertyName("items")] public required Dictionary<string, long> Items { get; set; }
}
