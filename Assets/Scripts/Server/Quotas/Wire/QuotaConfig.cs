/*
 * Describes the limits and periods of quotas, as a list reply carries them when the configuration
 * was asked for.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace Tarnwick.Server.Quotas.Payloads.Definitions;

public sealed class QuotaConfig
{
    [JsonPropertyName("quotas")] public Dictionary<string, QuotaDefinition> Quotas { get; set; } = [];
}

public record struct QuotaDefinition
{
    [JsonPropertyName("limit")] public int Limit { get; set; }
    /// <summary>
    /// Both durations are in seconds, unlike the points in time in Quota.
    /// </summary>
    [JsonPropertyName("usage_cooldown_sec")] public long UsageCooldownSeconds { get; set; }
    [JsonPropertyName("reset_period_sec")] public long ResetPeriodSeconds { get; set; }
}
