/*
 * Defines the JSON bodies exchanged with the server to list, claim and unlock passes and to report
 * their progress. The attribute strings are the contract with the server; the C# names can change
 * without touching it. Levels and tiers are addressed by integer keys, which the factory reads as
 * consecutive indexes and which claims and unlocks send back. RewardPassSystem builds the
 * requests, and RewardPassFactory turns the passes into entities.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Tarnwick.Server.Payloads;

namespace Tarnwick.Server.RewardPass.Payloads;

public record struct RewardPassListRequest
{
    [JsonPropertyName("limit")] public int Limit { get; set; }
    /// <summary>
    /// Carries on from the cursor of the previous reply.
    /// </summary>
    [JsonPropertyName("cursor")] public string? Cursor { get; set; }
}

public record struct RewardPassListResponse
{
    /// <summary>
    /// Null if the reply leaves it out, and handed to Paging like that.
    /// </summary>
    [JsonPropertyName("passes")] public List<RewardPassPayload>? Passes { get; set; }
    [JsonPropertyName("cursor")] public string? Cursor { get; set; }
}

/// <summary>One pass. The keys of its levels, tiers and rewards run from 0 without gaps. Times are Unix seconds, and 0 means none.</summary>
public record struct RewardPassPayload
{
    /// <summary>Its second part names the kind, as in "pass-vehicle-1".</summary>
    [JsonPropertyName("id")] public string Id { get; set; }

    [JsonPropertyName("title")] public string Title { get; set; }
    [JsonPropertyName("description")] public string Description { get; set; }
    [JsonPropertyName("start_time")] public long StartTime { get; set; }
    [JsonPropertyName("end_time")] public long EndTime { get; set; }

    /// <summary>The number of levels reached.</summary>
    [JsonPropertyName("progress")] public int Progress { get; set; }

    [JsonPropertyName("metadata")] public RewardPassPayloadMetadata Metadata { get; set; }
    /// <summary>
    /// By level, then by requirement key, with the number to reach: 0 with "bus-bakery" at 5 means
    /// that the first level needs that business at level 5. A level counts only when all its
    /// entries are met and all levels before it are reached.
    /// </summary>
    [JsonPropertyName("requirements")] public IReadOnlyDictionary<int, Dictionary<string, int>> Requirements { get; set; }
    [JsonPropertyName("tiers")] public IReadOnlyDictionary<int, RewardPassPayloadTier> Tiers { get; set; }
}

public record struct RewardPassPayloadMetadata
{
    /// <summary>The businesses or vehicles that the player needs before the pass is shown.</summary>
    [JsonPropertyName("required_items")] public IReadOnlyList<string> RequiredItems { get; set; }

    /// <summary>
    /// Keyed by tier index, like the two maps below.
    /// </summary>
    [JsonPropertyName("tier_total_fund")] public IReadOnlyDictionary<int, int>? TierTotalFund { get; set; }
    [JsonPropertyName("bonus_percentage_by_tier")] public IReadOnlyDictionary<int, int>? BonusPercentageByTier { get; set; }
    [JsonPropertyName("levels_unlocked_by_tier")] public IReadOnlyDictionary<int, int>? LevelsUnlockedByTier { get; set; }
}

public record struct RewardPassPayloadTier
{
    /// <summary>
    /// Kept for the tier entity; claims and unlocks name a tier by its index instead.
    /// </summary>
    [JsonPropertyName("id")] public string Id { get; set; }
    [JsonPropertyName("title")] public string Title { get; set; }
    [JsonPropertyName("description")] public string Description { get; set; }
    [JsonPropertyName("unlocked")] public bool Unlocked { get; set; }
    /// <summary>
    /// By level index. It needs an entry for each level in the pass's requirements, or the factory
    /// skips the pass.
    /// </summary>
    [JsonPropertyName("rewards")] public IReadOnlyDictionary<int, RewardContainer> Rewards { get; set; }

    public record struct RewardContainer
    {
        [JsonPropertyName("claimed")] public bool Claimed { get; set; }
        [JsonPropertyName("reward")] public RewardPayload Reward { get; set; }
    }
}

public record struct RewardPassPayloadClaim
{
    [JsonPropertyName("pass_id")] public required string PassId { get; set; }
    [JsonPropertyName("tiers")] public required List<RewardTier> Tiers { get; set; }

    /// <summary>
    /// Serves both the claim call and the patch of the entity, so the levels marked as claimed are
    /// the ones that were sent.
    /// </summary>
    public record struct RewardTier
    {
        /// <summary>The index of the tier, not its id.</summary>
        [JsonPropertyName("tier_id")] public required int TierId { get; set; }

        /// <summary>
        /// Level indexes: tier 1 with [0, 2] claims the first and third rewards of the second tier.
        /// </summary>
        [JsonPropertyName("rewards")] public required List<int> Rewards { get; set; }
    }
}

public record struct RewardPassPayloadUnlock
{
    [JsonPropertyName("pass_id")] public required string Id { get; set; }
    /// <summary>
    /// Tier indexes, which are also used to patch the entity after the call.
    /// </summary>
    [JsonPropertyName("tiers")] public required List<int> Tiers { get; set; }
}

public record struct RewardPassPayloadSetProgress
{
    /// <summary>
    /// Levels reached, by pass id. The reply is read into this same type.
    /// </summary>
    [JsonPropertyName("progress")] public required Dictionary<string, int> Progress { get; set; }
}
