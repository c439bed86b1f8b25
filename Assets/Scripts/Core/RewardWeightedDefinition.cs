using System.Collections.Generic;
using Corvane.Utility;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Misc;

namespace Tarnwick.Core;

/// <summary>One of the entries from which the server draws.</summary>
public sealed class RewardWeightedDefinition
{
    public Item[] Items { get; set; } = [];

    public HashSet<Rarity> PossibleRarities
    {
        get
        {
            var rarities = new HashSet<Rarity>();
            foreach (var item in Items) rarities.UnionWith(item.DropChances.Keys);
            return rarities;
        }
    }

    public sealed class Item(IItemEntity entity, IntRange amount, IReadOnlyDictionary<Rarity, float>? dropChances = null)
    {
        public readonly IItemEntity Entity = entity;
        public readonly IntRange Amount = amount;

        /// <summary>From 0 to 1: that the entry is drawn and the item has the rarity. Empty for what has none.</summary>
        public readonly IReadOnlyDictionary<Rarity, float> DropChances = dropChances ?? new Dictionary<Rarity, float>();
    }
}
