/*
 * Shapes the JSON of two chapter calls: a refresh that reads the config and the chapters' records,
 * and a completion that sends one chapter id and gets back its record with what was gained.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Payloads;

namespace Tarnwick.Server.Chapters;

public record struct ChapterPayload
{
    [JsonPropertyName("id")] public string Id { get; set; }
    [JsonPropertyName("completed_at")] public long CompletedAt { get; set; }
}

public record struct ChapterRefreshResponse
{
    /// <summary>
    /// Null when the reply carries no config. On writing, a null leaves the key out instead of
    /// appearing as a null value.
    /// </summary>
    [JsonPropertyName("config"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public ChapterConfig? Config { get; set; }

    [JsonPropertyName("chapters")] public Dictionary<string, ChapterPayload>? Chapters { get; set; }
}

public record struct ChapterCompleteRequest
{
    [JsonPropertyName("id")] public required string Id { get; set; }
}

public record struct ChapterCompleteResponse : IInventoryResponse
{
    [JsonPropertyName("chapter")] public ChapterPayload Chapter { get; set; }
    [JsonPropertyName("reward")] public RewardPayload? Reward { get; set; }
    [JsonPropertyName("inventory")] public IReadOnlyDictionary<string, InventoryItemPayload>? Items { get; set; }
    [JsonPropertyName("wallet")] public IReadOnlyDictionary<string, long>? Wallet { get; set; }
}
