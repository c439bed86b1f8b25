/*
 * Carries granted rewards as JSON: amounts by id, timed modifiers and item instances. Since it
 * implements IBackendReward, code can treat it like any other reward, and Create turns any such
 * reward back into this serializable form. Empty supplies a reward whose collections can be looped
 * over without null checks.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Tarnwick.Server.Backend;

namespace Tarnwick.Server.Payloads;

/// <summary>What was granted. Item and currency amounts are decimal texts.</summary>
public record struct RewardPayload : IBackendReward
{
    /// <summary>
    /// Null in a default payload or when the key is missing, as for the other collections here; use
    /// Empty where a reward without content is wanted.
    /// </summary>
    [JsonPropertyName("items")] public IReadOnlyDictionary<string, string> Items { get; set; }
    [JsonPropertyName("currencies")] public IReadOnlyDictionary<string, string> Currencies { get; set; }
    [JsonPropertyName("energies")] public IReadOnlyDictionary<string, int> Energies { get; set; }
    [JsonPropertyName("energy_modifiers")] public IReadOnlyList<IEnergyModifier> EnergyModifiers { get; set; }
    [JsonPropertyName("reward_modifiers")] public IReadOnlyList<IRewardModifier> RewardModifiers { get; set; }
    [JsonPropertyName("grant_time_sec")] public long GrantTimeSec { get; set; }
    /// <summary>
    /// A value may be null even where its key is present, so check each instance before use.
    /// </summary>
    [JsonPropertyName("item_instances")] public IReadOnlyDictionary<string, IRewardInventoryItem?> ItemInstances { get; set; }

    /// <summary>
    /// Builds new maps on every access, so two callers never share one. GrantTimeSec is left at 0.
    /// </summary>
    public static RewardPayload Empty => new()
    {
        Items = new Dictionary<string, string>(),
        Currencies = new Dictionary<string, string>(),
        Energies = new Dictionary<string, int>(),
        EnergyModifiers = [],
        RewardModifiers = [],
        ItemInstances = new Dictionary<string, IRewardInventoryItem?>(),
    };

    /// <summary>
    /// Copies references only: the result shares its maps and lists with the given reward, and a
    /// change to one of them shows in both.
    /// </summary>
    public static RewardPayload Create(IBackendReward reward) => new()
    {
        Items = reward.Items,
        Currencies = reward.Currencies,
        Energies = reward.Energies,
        EnergyModifiers = reward.EnergyModifiers,
        RewardModifiers = reward.RewardModifiers,
        GrantTimeSec = reward.GrantTimeSec,
        ItemInstances = reward.ItemInstances,
    };

    public record struct EnergyModifier : IEnergyModifier
    {
        [JsonPropertyName("id")] public string Id { get; set; }
        [JsonPropertyName("operator")] public string Operator { get; set; }
        [JsonPropertyName("value")] public long Value { get; set; }
        [JsonPropertyName("duration_sec")] public ulong DurationSec { get; set; }
        [JsonPropertyName("weight")] public long Weight { get; set; }
    }

    /// <summary>
    /// Differs from EnergyModifier in having a type and no weight, so the two can't stand in for
    /// each other.
    /// </summary>
    public record struct RewardModifier : IRewardModifier
    {
        [JsonPropertyName("id")] public string Id { get; set; }
        [JsonPropertyName("type")] public string Type { get; set; }
        [JsonPropertyName("operator")] public string Operator { get; set; }
        [JsonPropertyName("value")] public long Value { get; set; }
        [JsonPropertyName("duration_sec")] public ulong DurationSec { get; set; }
    }
}
