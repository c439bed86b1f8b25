/*
 * Shapes the JSON of the calls that ConstructionSystem makes. Updates and completions are queued
 * singly and leave inside a bulk request, while a fill is sent as it is. The replies form a chain
 * of records, from the sites alone up to fills and completions with timers, items and wallet, so
 * that Store and Apply can handle several of them through a base type.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.Timers.Payloads;

namespace Tarnwick.Server.Constructions;

public record struct ConstructionUpdateRequest
{
    [JsonPropertyName("id")] public required string Id { get; set; }
    [JsonPropertyName("instance_id")] public required string InstanceId { get; set; }
    /// <summary>
    /// Not required, so a request built without it sends 0.
    /// </summary>
    [JsonPropertyName("state")] public int State { get; set; }
}

public record struct ConstructionFillRequest
{
    [JsonPropertyName("id")] public required string Id { get; set; }
    [JsonPropertyName("instance_id")] public required string InstanceId { get; set; }
    [JsonPropertyName("resources")] public required ResourcesPayload Resources { get; set; }
}

public record struct ConstructionCompleteRequest
{
    [JsonPropertyName("id")] public required string Id { get; set; }
    [JsonPropertyName("instance_id")] public required string InstanceId { get; set; }
    [JsonPropertyName("state")] public int State { get; set; }
}

public record struct ConstructionBulkUpdateRequest
{
    /// <summary>
    /// Keyed by instance id. Setting site s1 to state 2 gives one entry under s1, whose value
    /// repeats s1 as its instance_id and has 2 as its state.
    /// </summary>
    [JsonPropertyName("updates")] public required Dictionary<string, ConstructionUpdateRequest> Updates { get; set; }
}

public record struct ConstructionBulkCompleteRequest
{
    [JsonPropertyName("completions")] public required Dictionary<string, ConstructionCompleteRequest> Completions { get; set; }
}

/// <summary>
/// The replies are record classes, unlike the requests, because structs can't inherit and Store
/// accepts every reply through this type.
/// </summary>
public record ConstructionUpdateResponse
{
    [JsonPropertyName("constructions")] public IReadOnlyDictionary<string, ConstructionPayload>? Constructions { get; set; }
}

public sealed record ConstructionRefreshResponse : ConstructionUpdateResponse
{
    [JsonPropertyName("config")] public ConstructionConfig? Config { get; set; }
    [JsonPropertyName("timers")] public IReadOnlyDictionary<string, TimerPayload>? Timers { get; set; }
}

/// <summary>
/// IInventoryResponse lets Apply announce the items and the wallet with the same Announce call that
/// ChestSystem uses for its openings.
/// </summary>
public record ConstructionFillResponse : ConstructionUpdateResponse, IInventoryResponse
{
    [JsonPropertyName("timers")] public IReadOnlyDictionary<string, TimerPayload>? Timers { get; set; }
    [JsonPropertyName("inventory")] public IReadOnlyDictionary<string, InventoryItemPayload>? Items { get; set; }
    [JsonPropertyName("wallet")] public IReadOnlyDictionary<string, long>? Wallet { get; set; }
}

/// <summary>
/// Adds no property, so a completion is read from the same keys as a fill and goes through the same
/// Apply.
/// </summary>
public sealed record ConstructionCompleteResponse : ConstructionFillResponse;
