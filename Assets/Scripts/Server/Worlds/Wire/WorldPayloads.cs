/*
 * Carries the player's progress in the world as flat records, which WorldSystem files under their
 * city and then hands to its listeners. Each record names its city, because a reply is a plain
 * array without any nesting. A record that arrives replaces the stored one as a whole, so a field
 * missing from the JSON ends up as its default and does not keep the earlier value.
 */
using System.Collections.Generic;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tarnwick.Server.Worlds;

// Times are Unix seconds, and 0 means "not yet".

public record struct DistrictPayload
{
    [JsonPropertyName("id")] public string Id { get; set; }
    [JsonPropertyName("city_id")] public string CityId { get; set; }
    [JsonPropertyName("completed_at")] public long CompletedAt { get; set; }
    [JsonPropertyName("claimed_at")] public long ClaimedAt { get; set; }
    [JsonPropertyName("raids_unlocked_at")] public long RaidsUnlockedAt { get; set; }
    [JsonPropertyName("reward_granted_at")] public long RewardGrantedAt { get; set; }
}

public record struct HeistPayload
{
    [JsonPropertyName("id")] public string Id { get; set; }
    [JsonPropertyName("city_id")] public string CityId { get; set; }
    /// <summary>
    /// Not part of the key under which WorldSystem stores the heist: that is city and heist id, so
    /// two districts of one city can't share a heist id.
    /// </summary>
    [JsonPropertyName("district_id")] public string DistrictId { get; set; }
    [JsonPropertyName("completed_at")] public long CompletedAt { get; set; }
}

public record struct RiotPayload
{
    [JsonPropertyName("id")] public string Id { get; set; }
    [JsonPropertyName("city_id")] public string CityId { get; set; }
    [JsonPropertyName("district_id")] public string DistrictId { get; set; }
    [JsonPropertyName("level_id")] public string LevelId { get; set; }
    [JsonPropertyName("created_at")] public long CreatedAt { get; set; }
    [JsonPropertyName("started_at")] public long StartedAt { get; set; }
    [JsonPropertyName("deadline_at")] public long DeadlineAt { get; set; }
    [JsonPropertyName("completed_at")] public long CompletedAt { get; set; }
    [JsonPropertyName("additional_properties")] public IReadOnlyDictionary<string, JsonElement>? AdditionalProperties { get; set; }
}

public record struct MissionPayload
{
    [JsonPropertyName("index")] public int SlotIndex { get; set; }
    [JsonPropertyName("city_id")] public string CityId { get; set; }
    /// <summary>
    /// Serves as the mission's key within its city, so WorldSystem holds at most one mission for a
    /// district.
    /// </summary>
    [JsonPropertyName("district_id")] public string DistrictId { get; set; }
    [JsonPropertyName("timer_id")] public string? TimerId { get; set; }
    [JsonPropertyName("completed_at")] public long CompletedAt { get; set; }
}
