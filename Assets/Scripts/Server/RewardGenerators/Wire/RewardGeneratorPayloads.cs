/*
 * Defines the JSON for listing and claiming generator groups. Definitions come with the
 * configuration and hold limits, periods and rewards; payloads hold the current state, and a
 * group's payload contains those of its generators. RewardGeneratorSystem keeps both from a
 * refresh reply and sends a claim for one group at a time. What the properties call a rush is a
 * paid claim on the wire.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Payloads;

namespace Tarnwick.Server.RewardGenerators;

public sealed class RewardGeneratorConfig
{
    /// <summary>
    /// Both dictionaries are required: a configuration that lacks one of them fails to deserialize.
    /// </summary>
    [JsonPropertyName("generator_groups")] public required IReadOnlyDictionary<string, RewardGeneratorGroupDefinition> Groups { get; set; }
    [JsonPropertyName("generators")] public required IReadOnlyDictionary<string, RewardGeneratorDefinition> Generators { get; set; }
}

public record struct RewardGeneratorGroupDefinition
{
    [JsonPropertyName("cost")] public required ResourcesPayload RushCost { get; set; }
    /// <summary>
    /// In seconds, like GenerationPeriod of a single generator.
    /// </summary>
    [JsonPropertyName("max_generation_duration_sec")] public long MaxGenerationDuration { get; set; }
    [JsonPropertyName("max_paid_claims")] public long MaxRushes { get; set; }
}

public record struct RewardGeneratorDefinition
{
    [JsonPropertyName("generation_period_sec")] public long GenerationPeriod { get; set; }
    [JsonPropertyName("reward")] public RewardPayload Reward { get; set; }
}

public sealed class RewardGeneratorGroupPayload
{
    [JsonPropertyName("paid_claims_used")] public long RushedClaimsUsed { get; set; }
    [JsonPropertyName("next_reset_at")] public long NextResetAt { get; set; }
    [JsonPropertyName("claimed_at")] public long ClaimedAt { get; set; }
    [JsonPropertyName("generators")] public Dictionary<string, RewardGeneratorPayload> Generators { get; set; } = [];
}

public record struct RewardGeneratorPayload
{
    [JsonPropertyName("definition_id")] public string DefinitionId { get; set; }
    /// <summary>
    /// Belongs to this generator alone; the group has a ClaimedAt of its own.
    /// </summary>
    [JsonPropertyName("claimed_at")] public long ClaimedAt { get; set; }
    [JsonPropertyName("generated_units")] public long GeneratedUnits { get; set; }
}

public record struct RewardGeneratorRefreshRequest
{
    [JsonPropertyName("include_config")] public bool IncludeConfig { get; set; }
}

public record struct RewardGeneratorRefreshResponse
{
    /// <summary>
    /// If the request asked for it, this overwrites the known configuration, even with null;
    /// otherwise it isn't read.
    /// </summary>
    [JsonPropertyName("definitions"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public RewardGeneratorConfig? Config { get; set; }

    [JsonPropertyName("groups")] public IReadOnlyDictionary<string, RewardGeneratorGroupPayload>? Groups { get; set; }
}

public record struct RewardGeneratorClaimRequest
{
    [JsonPropertyName("generator_group")] public required string GroupId { get; set; }
    /// <summary>
    /// False by default, so a request that names only the group is a free claim.
    /// </summary>
    [JsonPropertyName("is_paid")] public bool IsPaid { get; set; }
}

public record struct RewardGeneratorClaimResponse : IInventoryResponse
{
    /// <summary>
    /// ClaimAsync returns this to its caller.
    /// </summary>
    [JsonPropertyName("reward")] public RewardPayload Reward { get; set; }
    [JsonPropertyName("inventory")] public IReadOnlyDictionary<string, InventoryItemPayload>? Items { get; set; }
    [JsonPropertyName("wallet")] public IReadOnlyDictionary<string, long>? Wallet { get; set; }
}
