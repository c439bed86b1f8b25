/*
 * Carries the server's reply to a quota list request; QuotasSystem keeps what it held before for a
 * part that comes as null.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Tarnwick.Server.Quotas.Payloads.Definitions;

namespace Tarnwick.Server.Quotas.Responses;

public sealed class ListQuotasResponse
{
    [JsonPropertyName("configurations"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public QuotaConfig? Config { get; set; }

    /// <summary>
    /// It replaces the dictionary in QuotasSystem as a whole, so a quota that is absent here is
    /// gone afterwards.
    /// </summary>
    [JsonPropertyName("quotas")] public IReadOnlyDictionary<string, Quota> Quotas { get; set; } = new Dictionary<string, Quota>();
}

/// <summary>How often something limited was used. Times are Unix seconds.</summary>
public record struct Quota
{
    [JsonPropertyName("usage_count")] public int UsageCount { get; set; }
    [JsonPropertyName("first_used_at")] public long FirstUsedAt { get; set; }
    [JsonPropertyName("last_used_at")] public long LastUsedAt { get; set; }
    [JsonPropertyName("next_reset_at")] public long NextResetAt { get; set; }
    [JsonPropertyName("cool_down_ends_at")] public long CooldownEndsAt { get; set; }
    /// <summary>
    /// Lookups compare this value, not the dictionary's key.
    /// </summary>
    [JsonPropertyName("quota_definition_id")] public string Id { get; set; }
}
