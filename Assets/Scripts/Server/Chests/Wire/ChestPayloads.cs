/*
 * Shapes the JSON that ChestSystem exchanges with the server. The list reply brings the chest
 * kinds and the opened chests, which ChestSystem keeps. An opening goes out as a ChestOpenRequest,
 * and ChestSystem then builds the ChestPayload itself from the request and the reply's reward if
 * there is an instance id.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Payloads;

namespace Tarnwick.Server.Chests;

public sealed class ChestConfig
{
    [JsonPropertyName("chests")] public IReadOnlyDictionary<string, ChestDefinition> Chests { get; set; } = new Dictionary<string, ChestDefinition>();
}

public record struct ChestDefinition
{
    [JsonPropertyName("id")] public string Id { get; set; }
    [JsonPropertyName("variants")] public required IReadOnlyDictionary<string, Variant> Variants { get; set; }

    public record struct Variant
    {
        [JsonPropertyName("reward")] public RewardDefinitionPayload Reward { get; set; }
    }
}

public record struct ChestPayload
{
    [JsonPropertyName("id")] public string Id { get; set; }
    [JsonPropertyName("instance_id")] public string InstanceId { get; set; }
    [JsonPropertyName("reward")] public RewardPayload Reward { get; set; }
    /// <summary>
    /// Unix time in seconds, so one minute past the epoch is 60. ChestSystem sets it from WallClock
    /// for the chests it records itself.
    /// </summary>
    [JsonPropertyName("opened_at")] public long OpenedAt { get; set; }
}

public record struct ChestRefreshResponse
{
    [JsonPropertyName("config"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public ChestConfig? Config { get; set; }

    /// <summary>
    /// Null leaves the chests that ChestSystem holds as they are, while an empty map replaces them.
    /// </summary>
    [JsonPropertyName("chests")] public IReadOnlyDictionary<string, ChestPayload>? Chests { get; set; }
}

/// <summary>A chest in town has an instance id. A chest in a run has the run's id as its label instead.</summary>
public record struct ChestOpenRequest
{
    /// <summary>
    /// RepeatableCalls uses the whole request as its key, and a record struct compares by value. A
    /// retry must therefore carry the same values in every property to get the ticket of the lost
    /// call.
    /// </summary>
    [JsonPropertyName("id")] public required string Id { get; set; }
    [JsonPropertyName("variant")] public required string Variant { get; set; }
    [JsonPropertyName("instance_id")] public string? InstanceId { get; set; }
    [JsonPropertyName("label")] public string? Label { get; set; }
}

public record struct ChestOpenResponse : IInventoryResponse
{
    [JsonPropertyName("reward")] public RewardPayload Reward { get; set; }
    [JsonPropertyName("inventory")] public IReadOnlyDictionary<string, InventoryItemPayload>? Items { get; set; }
    [JsonPropertyName("wallet")] public IReadOnlyDictionary<string, long>? Wallet { get; set; }
}
