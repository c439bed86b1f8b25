/*
 * Gives the JSON shapes for listing and collecting pickups. The key "pickup_nodes" recurs with
 * different contents: definitions in the configuration, collected records in both replies, and an
 * array of nodes in the collect request.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Payloads;

namespace Tarnwick.Server.PickupNodes;

public sealed class PickupNodeConfig
{
    [JsonPropertyName("pickup_nodes")]
    public IReadOnlyDictionary<string, PickupNodeDefinition> PickupNodes { get; set; } = new Dictionary<string, PickupNodeDefinition>();
}

public record struct PickupNodeDefinition
{
    /// <summary>
    /// A missing reward leaves a default RewardPayload, whose maps are null, not the filled
    /// RewardPayload.Empty.
    /// </summary>
    [JsonPropertyName("reward")] public RewardPayload Reward { get; set; }
}

public record struct PickupNodePayload
{
    [JsonPropertyName("id")] public string Id { get; set; }
    [JsonPropertyName("collected_time_sec")] public long CollectedTime { get; set; }
}

public record struct PickupNodeRefreshResponse
{
    /// <summary>
    /// Left out when null on writing; PickupNodeSystem takes null as a sign to keep what it has.
    /// </summary>
    [JsonPropertyName("config"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public PickupNodeConfig? Config { get; set; }

    [JsonPropertyName("pickup_nodes")] public IReadOnlyDictionary<string, PickupNodePayload>? PickupNodes { get; set; }
}

public record struct PickupNodeCollectRequest
{
    /// <summary>
    /// One request can collect several nodes; being required, the array must be set on creation.
    /// </summary>
    [JsonPropertyName("pickup_nodes")] public required Node[] Nodes { get; set; }

    public record struct Node
    {
        [JsonPropertyName("id")] public string? Id { get; set; }
        [JsonPropertyName("instance_id")] public string? InstanceId { get; set; }
        [JsonPropertyName("persist")] public bool Persist { get; set; }
    }
}

/// <summary>
/// Implements IInventoryResponse so that item and wallet changes are exposed in the same way as in
/// a claim's reply.
/// </summary>
public record struct PickupNodeCollectResponse : IInventoryResponse
{
    [JsonPropertyName("pickup_nodes")] public IReadOnlyDictionary<string, PickupNodePayload>? PickupNodes { get; set; }
    [JsonPropertyName("inventory")] public IReadOnlyDictionary<string, InventoryItemPayload>? Items { get; set; }
    [JsonPropertyName("wallet")] public IReadOnlyDictionary<string, long>? Wallet { get; set; }
}
