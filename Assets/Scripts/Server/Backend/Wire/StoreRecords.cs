using System.Collections.Generic;
using System.Text.Json.Serialization;
using Tarnwick.Server.Payloads;

namespace Tarnwick.Server.Backend;

public record struct StoreItemsResponse
{
    [JsonPropertyName("items")] public IReadOnlyList<StoreItem> Items { get; set; }
}

/// <summary>Something to buy. Every offer of the shop is one, under the same id.</summary>
public sealed class StoreItem
{
    [JsonPropertyName("id")] public string Id { get; set; } = "";
    [JsonPropertyName("name")] public string Name { get; set; } = "";
    [JsonPropertyName("category")] public string Category { get; set; } = "";
    [JsonPropertyName("cost")] public StoreCost Cost { get; set; } = new();
    [JsonPropertyName("available_rewards")] public RewardDefinitionPayload AvailableRewards { get; set; }
    [JsonPropertyName("additional_properties")] public Dictionary<string, string> AdditionalProperties { get; set; } = [];
}

/// <summary>Real money under a product code, or game currency, or neither.</summary>
public sealed class StoreCost
{
    [JsonPropertyName("sku")] public string Sku { get; set; } = "";
    /// <summary>Amounts are decimal texts; at most one currency.</summary>
    [JsonPropertyName("currencies")] public Dictionary<string, string> Currencies { get; set; } = [];
}

public record struct PurchaseRequest
{
    [JsonPropertyName("id")] public required string Id { get; set; }
    /// <summary>Proof of payment for an item with a product code.</summary>
    [JsonPropertyName("receipt")] public string? Receipt { get; set; }
}

public record struct PurchaseResponse
{
    [JsonPropertyName("reward")] public RewardPayload Reward { get; set; }
}

/// <summary>Which item the next receipt for a shared product pays for, or the next advert. An item that costs an advert has no product code.</summary>
public record struct PurchaseIntentRequest
{
    [JsonPropertyName("id")] public required string Id { get; set; }
    [JsonPropertyName("sku")] public required string Sku { get; set; }
}
