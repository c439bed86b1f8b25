/*
 * Gives the JSON shapes that ObjectiveSystem exchanges for objectives: the list reply, and single
 * updates and claims with the bulk bodies that wrap them. An update or claim names its objective
 * by collection, catalogue and objective id. The batchers gather such requests, and the bulk
 * records carry them as one array per call.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Payloads;

namespace Tarnwick.Server.Objectives;

public record struct ObjectivePayload
{
    [JsonPropertyName("collection_id")] public string Collection { get; set; }
    [JsonPropertyName("catalogue_id")] public string Catalogue { get; set; }
    /// <summary>
    /// The key is "id" in a record, but "objective_id" in the update and claim requests.
    /// </summary>
    [JsonPropertyName("id")] public string Id { get; set; }
    [JsonPropertyName("progress")] public int Progress { get; set; }
    [JsonPropertyName("completed_at")] public long CompletedAt { get; set; }
    [JsonPropertyName("claimed_at")] public long ClaimedAt { get; set; }
}

public record struct ObjectiveRefreshResponse
{
    /// <summary>
    /// Null unless the list was asked for with its configuration; when written, a null leaves the
    /// key out altogether.
    /// </summary>
    [JsonPropertyName("config"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public ObjectiveConfig? Config { get; set; }

    [JsonPropertyName("objectives")] public IReadOnlyDictionary<string, ObjectivePayload>? Objectives { get; set; }
}

public record struct ObjectiveUpdateRequest
{
    [JsonPropertyName("collection_id")] public string? Collection { get; set; }
    [JsonPropertyName("catalogue_id")] public string? Catalogue { get; set; }
    [JsonPropertyName("objective_id")] public string? Id { get; set; }
    /// <summary>Added to what the server has.</summary>
    [JsonPropertyName("progress")] public int Progress { get; set; }
}

public record struct ObjectiveBulkUpdateRequest
{
    /// <summary>
    /// Being required, the array has to be set wherever the record is created, so a bulk body can't
    /// be built without it by oversight.
    /// </summary>
    [JsonPropertyName("updates")] public required ObjectiveUpdateRequest[] Updates { get; set; }
}

public record struct ObjectiveClaimRequest
{
    [JsonPropertyName("collection_id")] public string? Collection { get; set; }
    [JsonPropertyName("catalogue_id")] public string? Catalogue { get; set; }
    [JsonPropertyName("objective_id")] public string? Id { get; set; }
}

public record struct ObjectiveBulkClaimRequest
{
    [JsonPropertyName("requests")] public required ObjectiveClaimRequest[] Requests { get; set; }
}

/// <summary>
/// Implementing IInventoryResponse exposes the changed items and wallet under the same names as
/// other replies that alter them.
/// </summary>
public record struct ObjectiveClaimResponse : IInventoryResponse
{
    [JsonPropertyName("reward")] public RewardPayload? Reward { get; set; }
    [JsonPropertyName("inventory")] public IReadOnlyDictionary<string, InventoryItemPayload>? Items { get; set; }
    [JsonPropertyName("wallet")] public IReadOnlyDictionary<string, long>? Wallet { get; set; }
}
