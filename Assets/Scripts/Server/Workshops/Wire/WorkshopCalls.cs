/*
 * Holds the JSON bodies of the workshop calls that WorkshopSystem sends and the answers it reads.
 * The claim and upgrade answers share IInventoryResponse, so that one method there can announce
 * the items and balances of both.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.Timers.Payloads;

namespace Tarnwick.Server.Workshops;

public record struct WorkshopMakeRequest
{
    [JsonPropertyName("slot")] public required int Slot { get; set; }
    [JsonPropertyName("recipe")] public required string Recipe { get; set; }
    [JsonPropertyName("amount")] public required long Amount { get; set; }
}

/// <summary>
/// WorkshopSystem uses this as a dictionary key, so its value equality decides which claims share a
/// request. Two requests for slot 2 are equal; a further property would tell them apart.
/// </summary>
public record struct WorkshopClaimRequest
{
    [JsonPropertyName("slot")] public required int Slot { get; set; }
}

public record struct WorkshopRefreshResponse
{
    [JsonPropertyName("config")] public WorkshopConfig? Config { get; set; }
    [JsonPropertyName("workshop")] public WorkshopPayload? Workshop { get; set; }
}

public record struct WorkshopMakeResponse
{
    /// <summary>
    /// When null, MakeAsync announces no timer and returns the default payload.
    /// </summary>
    [JsonPropertyName("timer")] public TimerPayload? Timer { get; set; }
}

public record struct WorkshopClaimResponse : IInventoryResponse
{
    [JsonPropertyName("reward")] public RewardPayload? Reward { get; set; }
    [JsonPropertyName("inventory")] public IReadOnlyDictionary<string, InventoryItemPayload>? Items { get; set; }
    [JsonPropertyName("wallet")] public IReadOnlyDictionary<string, long>? Wallet { get; set; }
}

public record struct WorkshopUpgradeResponse : IInventoryResponse
{
    [JsonPropertyName("inventory")] public IReadOnlyDictionary<string, InventoryItemPayload>? Items { get; set; }
    [JsonPropertyName("wallet")] public IReadOnlyDictionary<string, long>? Wallet { get; set; }
}
