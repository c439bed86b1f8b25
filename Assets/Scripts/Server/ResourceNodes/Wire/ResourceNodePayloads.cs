/*
 * Defines the JSON that ResourceNodeSystem exchanges with the server. A refresh reply brings the
 * touched nodes and, on request, the definitions of the kinds. Hits go the other way as update
 * requests, gathered into a bulk request per batch, whose reply brings inventory and wallet
 * changes. Town and runs share these types and differ in the label.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Payloads;

namespace Tarnwick.Server.ResourceNodes;

public sealed class ResourceNodeConfig
{
    [JsonPropertyName("resource_nodes")]
    public IReadOnlyDictionary<string, ResourceNodeDefinitionPayload> ResourceNodes { get; set; } = new Dictionary<string, ResourceNodeDefinitionPayload>();
}

public record struct ResourceNodeDefinitionPayload
{
    [JsonPropertyName("stages")] public int Stages { get; set; }
    [JsonPropertyName("state")] public int State { get; set; }
    [JsonPropertyName("health")] public int Health { get; set; }
    [JsonPropertyName("level")] public int Level { get; set; }
    [JsonPropertyName("resources")] public ResourcesPayload Resources { get; set; }
}

/// <summary>
/// Comes from a list reply, or is built by ResourceNodeSystem.Update from a report in town, where
/// Stage takes the report's NewStage. Dictionaries hold it under the instance id, which it doesn't
/// carry itself.
/// </summary>
public record struct ResourceNodePayload
{
    [JsonPropertyName("id")] public string Id { get; set; }
    [JsonPropertyName("state")] public int State { get; set; }
    [JsonPropertyName("stage")] public int Stage { get; set; }
}

public record struct ResourceNodeRefreshResponse
{
    /// <summary>
    /// ResourceNodeSystem reads it only if the request asked for it, so a plain refresh leaves the
    /// known configuration alone.
    /// </summary>
    [JsonPropertyName("config"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public ResourceNodeConfig? Config { get; set; }

    /// <summary>
    /// Null counts as no touched nodes; this session's reports from town are still laid on top.
    /// </summary>
    [JsonPropertyName("resource_nodes")] public IReadOnlyDictionary<string, ResourceNodePayload>? ResourceNodes { get; set; }
}

/// <summary>One node as it is now. A destroyed node has the new stage 0.</summary>
public record struct ResourceNodeUpdateRequest(string? Id, string? InstanceId, int State, int InitialStage, int NewStage)
{
    /// <summary>
    /// Declared by hand so that the JSON name sits on the property. Without the initializer the
    /// constructor's argument would be lost.
    /// </summary>
    [JsonPropertyName("id")] public string? Id { get; set; } = Id;
    [JsonPropertyName("instance_id")] public string? InstanceId { get; set; } = InstanceId;
    [JsonPropertyName("state")] public int State { get; set; } = State;
    [JsonPropertyName("initial_stage")] public int InitialStage { get; set; } = InitialStage;
    [JsonPropertyName("new_stage")] public int NewStage { get; set; } = NewStage;
}

public record struct ResourceNodeBulkUpdateRequest
{
    /// <summary>
    /// ResourceNodeSystem takes its queue's buffer size from here, so both change together.
    /// </summary>
    public const int MostNodes = 20;

    /// <summary>The run that the nodes belong to, or null in the open city.</summary>
    [JsonPropertyName("label")] public string? Label { get; set; }
    [JsonPropertyName("resource_nodes")] public required ResourceNodeUpdateRequest[] ResourceNodes { get; set; }
}

public record struct ResourceNodeUpdateResponse : IInventoryResponse
{
    [JsonPropertyName("reward")] public RewardPayload? Reward { get; set; }
    [JsonPropertyName("inventory")] public IReadOnlyDictionary<string, InventoryItemPayload>? Items { get; set; }
    [JsonPropertyName("wallet")] public IReadOnlyDictionary<string, long>? Wallet { get; set; }
}
