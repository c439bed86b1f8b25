/*
 * Turns the server's roll configuration, keyed by text ids, into one keyed by the client's own
 * Rarity and ItemSetEntity objects. Map builds the four parts in one go, and each part that is
 * keyed by rarity passes through ByRarity, which looks the id up in the asset database and
 * converts only the values whose rarity it finds. Weights become fractions of one on the way,
 * while pity thresholds become plain integers.
 */
using System.Collections.Generic;
using System.Linq;
using Corvane.Utility;
using Tarnwick.AssetManagement;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Misc;
using Tarnwick.Rewards;
using Tarnwick.Server.Rewards;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Utility.Repository;

/// <summary>How equipment is drawn, with the client's own rarities and sets. What is unknown here is left out.</summary>
public sealed class RewardConfigMapper(ItemSetRepository itemSetRepository, AssetManager assetManager)
{
    /// <summary>
    /// The weight that stands for certainty, so 2500 becomes a chance of 0.25. As a float it also
    /// keeps the division of integer weights from being cut to zero.
    /// </summary>
    private const float FullWeight = 10000;

    public RewardConfig Map(RewardSystemConfig config) => new()
    {
        Rarities = MapRarities(config.Rarities),
        Stars = new StarRollConfig { Equipment = ByRarity(config.Stars.Equipment, MapStars) },
        Modifiers = new ModifierRollConfig { Equipment = new ModifierRollConfig.EquipmentConfig { Sets = MapModifiers(config.Modifiers.Equipment.Sets) } },
        Pity = MapPity(config.Pity),
    };

    private RarityRollConfig MapRarities(RollRarityConfig weights) => new() { Equipment = ByRarity(weights.Equipment, weight => weight / FullWeight) };

    private Dictionary<string, Dictionary<Rarity, int>> MapPity(Dictionary<string, PityDefinition> definitions) =>
        definitions.ToDictionary(pity => pity.Key, pity => ByRarity(pity.Value.Rarities, rule => rule.Threshold.ToInt()));

    private static StarRollConfig.StarChance[] MapStars(Dictionary<int, int> weights) =>
        [.. weights.Select(star => new StarRollConfig.StarChance { Star = star.Key, DropChance = star.Value / FullWeight })];

    private Dictionary<ItemSetEntity, ModifierRollConfig.RarityModifiers[]> MapModifiers(Dictionary<string, RollModifierConfig.RarityModifiers> sets)
    {
        var modifiers = new Dictionary<ItemSetEntity, ModifierRollConfig.RarityModifiers[]>();
        // Add throws when two ids lead to the same set, so each id must resolve to its own.
        foreach (var (id, rarities) in sets)
            if (itemSetRepository.Get(id) is { } set) modifiers.Add(set, MapRarityModifiers(rarities));
        return modifiers;
    }

    /// <summary>
    /// A set with no known rarity still gets an entry, with an empty array.
    /// </summary>
    private ModifierRollConfig.RarityModifiers[] MapRarityModifiers(RollModifierConfig.RarityModifiers rarities) =>
    [
        .. ByRarity(rarities, stats => stats.ToDictionary(stat => stat.Key, stat => new IntRange(stat.Value.Min, stat.Value.Max)))
            .Select(entry => new ModifierRollConfig.RarityModifiers { Rarity = entry.Key, Modifiers = entry.Value }),
    ];

    /// <summary>
    /// The map function runs only for ids that are found.
    /// </summary>
    private Dictionary<Rarity, TOut> ByRarity<TIn, TOut>(Dictionary<string, TIn> source, System.Func<TIn, TOut> map)
    {
        var found = new Dictionary<Rarity, TOut>(source.Count);
        foreach (var (id, value) in source)
            if (assetManager.Database.TryGet<Rarity>(id, out var rarity)) found.Add(rarity, map(value));
        return found;
    }
}
