/*
 * Turns the rewards that the server offers into a definition the client can display, with real
 * item and energy entities in place of ids. Guaranteed and weighted groups both go through
 * MapLines, which resolves ids and skips those it can't find; only weighted groups pass it a
 * function that computes chances. A rarity's chance is the group's share of the total weight times
 * the rarity's own weight, so MapWeighted must sum all groups before it maps any of them.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Corvane.Utility;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Resources;
using Tarnwick.Economy.Misc;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Energies;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.Rewards;
using Tarnwick.Utility.Extensions;
using Lines = Tarnwick.Server.Payloads.RewardDefinitionPayload.Rewards;

namespace Tarnwick.Utility.Repository;

/// <summary>What may be granted, with the chance of every rarity. What is unknown here is left out.</summary>
public sealed class RewardDefinitionMapper(
    RewardSystem rewardSystem, Lazy<ItemRepository> itemRepository, EnergyRepository energyRepository, AssetManager assetManager)
{
    private const string RarityProperty = "rarity";
    private const float FullWeight = 10000;

    public RewardDefinition Map(IAvailableRewards rewards) => new()
    {
        Guaranteed = rewards.Guaranteed is { } guaranteed ? MapGuaranteed(guaranteed) : new Dictionary<IItemEntity, IntRange>(),
        Weighted = MapWeighted(rewards.Weighted ?? []),
        MaxRolls = rewards.MaxRolls.ToInt(),
    };

    /// <summary>
    /// Guaranteed lines have no chances, hence the function that returns null. ToDictionary throws
    /// if one entity occurs in two lines.
    /// </summary>
    private Dictionary<IItemEntity, IntRange> MapGuaranteed(Lines group) =>
        MapLines(group, _ => null).ToDictionary(line => line.Entity, line => line.Amount);

    private RewardWeightedDefinition[] MapWeighted(IReadOnlyList<Lines> groups)
    {
        // The common base for the shares: groups that weigh 30 and 10 make 40, so their shares are
        // 0.75 and 0.25.
        var total = groups.Sum(group => group.Weight);
        return [.. groups.Select(group => new RewardWeightedDefinition { Items = MapWeightedItems(group, total) })];
    }

    private RewardWeightedDefinition.Item[] MapWeightedItems(Lines group, long total)
    {
        // The cast comes before the division, as whole numbers would cut 30 / 40 to 0. A total of
        // zero gives a share of zero, because 0 / 0 would turn the chances into NaN.
        var share = total == 0 ? 0 : (float)group.Weight / total;
        return [.. MapLines(group, item => MapChances(item, share))];
    }

    /// <summary>Items, then currencies, then energies.</summary>
    private IEnumerable<RewardWeightedDefinition.Item> MapLines(Lines group, Func<RewardDefinitionPayload.Item, Dictionary<Rarity, float>?> chances)
    {
        // A resource gets null instead of chances, so its rarity weights are not even read.
        foreach (var (id, line) in group.Items)
            if (Item(id) is { } item) yield return new(item, Range(line.Min, line.Max), item is ResourceItemEntity ? null : chances(line));
        foreach (var (id, line) in group.Currencies)
            if (Item(id) is { } item) yield return new(item, Range(line.Min, line.Max));
        foreach (var (id, line) in group.Energies)
            if (energyRepository.Get(id) is { } energy) yield return new(energy, Range(line.Min, line.Max));
    }

    /// <summary>The line's own weights go before those that hold for all equipment.</summary>
    private Dictionary<Rarity, float> MapChances(RewardDefinitionPayload.Item line, float share)
    {
        // A line that has the rarity property never falls back to the general weights, even when
        // its options are null; it then ends up with no chances. Without a loaded config the
        // fallback is empty too.
        var weights = line.StringProperties is { } properties && properties.TryGetValue(RarityProperty, out var own)
            ? (own.Options ?? new Dictionary<string, RewardDefinitionPayload.Item.StringProperty.Option>()).Select(option => (option.Key, option.Value.Weight))
            : (rewardSystem.Config?.Rarities.Equipment ?? []).Select(rarity => (rarity.Key, Weight: rarity.Value));
        var chances = new Dictionary<Rarity, float>();
        // With a share of 0.75 and a weight of 2000, the chance is 0.75 * 0.2 = 0.15.
        foreach (var (id, weight) in weights)
            if (assetManager.Database.TryGet<Rarity>(id, out var rarity)) chances.Add(rarity, share * (weight / FullWeight));
        return chances;
    }

    private IItemEntity? Item(string id) => itemRepository.Value.Get<IItemEntity>(new ItemId(id));

    private static IntRange Range(long min, long max) => new(min.ToInt(), max.ToInt());
}
