/*
 * Carries the reply to an inventory refresh; either part may be null, and a null config is left
 * out when written.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace Tarnwick.Server.Inventory.Payloads.Responses;

public record struct InventoryRefreshResponse
{
    [JsonPropertyName("config"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public InventoryConfig? Config { get; set; }

    [JsonPropertyName("items")] public IReadOnlyDictionary<string, InventoryItemPayload>? Items { get; set; }
}
