/*
 * Defines the JSON of the calendar calls and the states of a day. IntervalRewardSystem sends and
 * receives these types, and IntervalRewardFactory turns a received calendar into an entity or a
 * patch. The property names in the attributes are the contract with the server.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Tarnwick.Server.Payloads;

namespace Tarnwick.Server.IntervalReward.Payloads;

public record struct IntervalRewardListRequest
{
    [JsonPropertyName("limit")] public int Limit { get; set; }
    /// <summary>
    /// Takes the NextCursor of the previous page.
    /// </summary>
    [JsonPropertyName("cursor")] public string? Cursor { get; set; }
    [JsonPropertyName("include_inactive")] public bool IncludeInactive { get; set; }
}

public record struct IntervalRewardListResponse
{
    [JsonPropertyName("interval_rewards")] public List<IntervalRewardPayload>? IntervalRewards { get; set; }
    [JsonPropertyName("next_cursor")] public string? NextCursor { get; set; }
}

/// <summary>
/// Serves both reading and starting a calendar, since each needs only the id.
/// </summary>
public record struct IntervalRewardRequest
{
    [JsonPropertyName("id")] public required string Id { get; set; }
}

public record struct IntervalRewardClaimPayload
{
    [JsonPropertyName("id")] public required string Id { get; set; }

    /// <summary>The indexes of the days to claim.</summary>
    [JsonPropertyName("rewards")] public required int[] Rewards { get; set; }
}

/// <summary>A calendar with all its days. Times are Unix seconds, and 0 means none.</summary>
public record struct IntervalRewardPayload
{
    [JsonPropertyName("id")] public string Id { get; set; }
    [JsonPropertyName("title")] public string Title { get; set; }
    [JsonPropertyName("description")] public string Description { get; set; }
    [JsonPropertyName("type")] public string Type { get; set; }
    [JsonPropertyName("interval")] public int Interval { get; set; }

    /// <summary>When the next day opens.</summary>
    [JsonPropertyName("next_reward")] public long NextReward { get; set; }

    [JsonPropertyName("start_time")] public long StartTime { get; set; }
    [JsonPropertyName("end_time")] public long EndTime { get; set; }
    /// <summary>
    /// Above 0 the calendar counts as started, and the service then activates it on load instead of
    /// keeping it for a later start.
    /// </summary>
    [JsonPropertyName("started_at")] public long StartedAt { get; set; }
    [JsonPropertyName("end_at")] public long EndAt { get; set; }

    /// <summary>The keys run from 0 without gaps.</summary>
    [JsonPropertyName("rewards")] public IReadOnlyDictionary<int, RewardContainer> Rewards { get; set; }

    /// <summary>
    /// One day of the calendar. Its index is the key in Rewards, not a member here.
    /// </summary>
    public record struct RewardContainer
    {
        /// <summary>The name of an <see cref="IntervalRewardDayState"/>, in any letter case.</summary>
        [JsonPropertyName("state")] public string State { get; set; }

        [JsonPropertyName("reward")] public RewardPayload Reward { get; set; }
    }
}

/// <summary>
/// The numbers are an order: Patch accepts only a higher state. A claimed day (2) ignores a late
/// Available (1) but would take Missed (3). The names matter as well, because the factory parses
/// them from the reply.
/// </summary>
public enum IntervalRewardDayState
{
    Locked = 0,
    Available = 1,
    Claimed = 2,
    Missed = 3,
}
