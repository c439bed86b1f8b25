/*
 * Holds the chapter list that reaches the game as the config of a ChapterRefreshResponse; it
 * starts as an empty array, so a config without that key yields no chapters rather than null.
 */
using System.Text.Json.Serialization;
using Tarnwick.Server.Payloads;

namespace Tarnwick.Server.Chapters;

public sealed class ChapterConfig
{
    /// <summary>In story order.</summary>
    [JsonPropertyName("chapters")] public ChapterDefinition[] Chapters { get; set; } = [];
}

public record struct ChapterDefinition
{
    [JsonPropertyName("id")] public string Id { get; set; }
    [JsonPropertyName("level_id")] public string LevelId { get; set; }
    [JsonPropertyName("title")] public string Title { get; set; }
    [JsonPropertyName("description")] public string Description { get; set; }
    [JsonPropertyName("reward")] public RewardPayload Reward { get; set; }
}
