using System.Collections.Generic;
using Corvane.Utility;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Misc;

namespace Tarnwick.Core;

/// <summary>What may be granted. The server draws; this is for show.</summary>
public sealed class RewardDefinition
{
    public IReadOnlyDictionary<IItemEntity, IntRange> Guaranteed { get; set; } = new Dictionary<IItemEntity, IntRange>();

    public RewardWeightedDefinition[] Weighted { get; set; } = [];

    /// <summary>How many of the weighted entries the server draws.</summary>
    public int MaxRolls { get; set; }

    /// <summary>The largest haul there could be: every entry counts in full.</summary>
    public Dictionary<IItemEntity, IntRange> TotalItems
    {
        get
        {
            var total = new Dictionary<IItemEntity, IntRange>();
            foreach (var (item, amount) in Guaranteed) Add(item, amount);
            foreach (var entry in Weighted)
                foreach (var item in entry.Items) Add(item.Entity, item.Amount);
            return total;

            void Add(IItemEntity item, IntRange amount)
            {
                total.TryGetValue(item, out var sum);
                total[item] = new IntRange(sum.Min + amount.Min, sum.Max + amount.Max);
            }
        }
    }

    public HashSet<Rarity> PossibleRarities
    {
        get
        {
            var rarities = new HashSet<Rarity>();
            foreach (var entry in Weighted) rarities.UnionWith(entry.PossibleRarities);
            return rarities;
        }
    }
}
