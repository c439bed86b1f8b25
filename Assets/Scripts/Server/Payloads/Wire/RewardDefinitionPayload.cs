/*
 * Describes possible rewards as JSON and offers them to other code through IAvailableRewards. Each
 * group, guaranteed or weighted, maps ids to items, currencies and energies, whose amounts are
 * given as a minimum, a maximum and a multiple. Items can also carry ranges for number properties
 * and weighted options for text properties. The Rewards constructor replaces missing maps with
 * empty ones, and the interface's view of Guaranteed relies on that.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Tarnwick.Server.Backend;

namespace Tarnwick.Server.Payloads;

/// <summary>What may be granted: guaranteed lines, and weighted groups of lines of which some are drawn.</summary>
public record struct RewardDefinitionPayload : IAvailableRewards
{
    [JsonPropertyName("guaranteed")] public Rewards Guaranteed { get; set; }
    [JsonPropertyName("weighted")] public List<Rewards>? Weighted { get; set; }
    [JsonPropertyName("max_rolls")] public long MaxRolls { get; set; }
    [JsonPropertyName("total_weight")] public long TotalWeight { get; set; }
    [JsonPropertyName("max_repeat_rolls")] public long MaxRepeatRolls { get; set; }

    /// <summary>
    /// Tells a missing group from an empty one. With "guaranteed": {} the constructor makes three
    /// empty maps, which differ from the nulls of default, so the group is returned. Without the
    /// key the value stays default and null is returned.
    /// </summary>
    readonly Rewards? IAvailableRewards.Guaranteed => Guaranteed == default ? null : Guaranteed;
    readonly IReadOnlyList<Rewards>? IAvailableRewards.Weighted => Weighted;

    /// <summary>One group of lines. A group that was read always has its maps; only a missing group has none.</summary>
    [method: JsonConstructor]
    public readonly record struct Rewards(
        IReadOnlyDictionary<string, Item>? Items,
        IReadOnlyDictionary<string, Currency>? Currencies,
        IReadOnlyDictionary<string, Energy>? Energies,
        long Weight)
    {
        /// <summary>
        /// On the right, Items is the constructor's parameter, not this property, so a null
        /// argument becomes an empty map. The same holds for the two maps below. A default Rewards
        /// skips the constructor, and there all three are null despite their types.
        /// </summary>
        [JsonPropertyName("items")] public IReadOnlyDictionary<string, Item> Items { get; } = Items ?? new Dictionary<string, Item>();
        [JsonPropertyName("currencies")] public IReadOnlyDictionary<string, Currency> Currencies { get; } = Currencies ?? new Dictionary<string, Currency>();
        [JsonPropertyName("energies")] public IReadOnlyDictionary<string, Energy> Energies { get; } = Energies ?? new Dictionary<string, Energy>();
        [JsonPropertyName("weight")] public long Weight { get; } = Weight;
    }

    public record struct Item
    {
        /// <summary>
        /// Null when the item has no such properties, and so is the text map below; the Rewards
        /// constructor fills only its own three maps.
        /// </summary>
        [JsonPropertyName("numeric_properties")] public IReadOnlyDictionary<string, RewardRangeDouble>? NumericProperties { get; set; }
        [JsonPropertyName("string_properties")] public IReadOnlyDictionary<string, StringProperty>? StringProperties { get; set; }
        [JsonPropertyName("min")] public long Min { get; set; }
        [JsonPropertyName("max")] public long Max { get; set; }
        [JsonPropertyName("multiple")] public long Multiple { get; set; }

        /// <summary>Weighted choices of a text property; "rarity" has them in ten-thousandths.</summary>
        public record struct StringProperty
        {
            [JsonPropertyName("total_weight")] public long TotalWeight { get; set; }
            [JsonPropertyName("options")] public IReadOnlyDictionary<string, Option> Options { get; set; }

            public record struct Option
            {
                /// <summary>
                /// Counts in relation to the property's total weight: for "rarity", 2500 of 10000
                /// is a quarter.
                /// </summary>
                [JsonPropertyName("weight")] public long Weight { get; set; }
            }
        }
    }

    public record struct Currency
    {
        [JsonPropertyName("min")] public long Min { get; set; }
        [JsonPropertyName("max")] public long Max { get; set; }
        [JsonPropertyName("multiple")] public long Multiple { get; set; }
    }

    /// <summary>
    /// Amounts are int here but long for items and currencies, which matches the int energies of
    /// RewardPayload.
    /// </summary>
    public record struct Energy
    {
        [JsonPropertyName("min")] public int Min { get; set; }
        [JsonPropertyName("max")] public int Max { get; set; }
        [JsonPropertyName("multiple")] public int Multiple { get; set; }
    }

    /// <summary>
    /// Has double bounds for number properties, which may be fractions, unlike the whole item
    /// counts.
    /// </summary>
    public record struct RewardRangeDouble
    {
        [JsonPropertyName("min")] public double Min { get; set; }
        [JsonPropertyName("max")] public double Max { get; set; }
        [JsonPropertyName("multiple")] public double Multiple { get; set; }
    }
}
