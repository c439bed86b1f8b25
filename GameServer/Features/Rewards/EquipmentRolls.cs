/*
 * Fills a new OwnedItem with random equipment values by the weights and ranges in RollData.
 * Callers settle the wanted rarity first, through Rarity or otherwise, and pass it to Roll, where
 * it picks the star weights and the modifiers of the item's sets.
 */
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Inventory;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Payloads;

namespace GameServer.Features.Rewards;

/// <summary>Rolls rarity, stars and attributes of a new piece of equipment.</summary>
internal sealed class EquipmentRolls(RollData data) : IService
{
    public void Roll(InventoryItemPayload definition, OwnedItem item, string wantedRarity)
    {
        // A rarity on the definition holds for every piece, so the piece has none of its own.
        if (!definition.StringProperties.TryGetValue("rarity", out var rarity)) item.Texts["rarity"] = rarity = wantedRarity;
        // TryAdd keeps an experience that the reward line has rolled already, while stars are
        // overwritten.
        item.Numbers.TryAdd("experience", 0);
        item.Numbers["stars"] = Dice.Pick(data.Config.Stars.Equipment[rarity], s => s.Value).Key;
        // Sets that share a stat add up: 3 from one and 5 from another give 8.
        foreach (var set in definition.ItemSets)
            if (data.Config.Modifiers.Equipment.Sets.TryGetValue(set, out var rarities) && rarities.TryGetValue(rarity, out var modifiers))
                foreach (var (stat, range) in modifiers)
                    item.Attributes[stat] = item.Attributes.GetValueOrDefault(stat) + Dice.Range(range.Min, range.Max, 1);
    }

    public string Rarity(RewardDefinitionPayload.Item line) =>
        line.StringProperties != null && line.StringProperties.TryGetValue("rarity", out var property) && property.Options.Count > 0
            ? Dice.Pick(property.Options.ToList(), o => o.Value.Weight).Key
            : Dice.Pick(data.Config.Rarities.Equipment, r => r.Value).Key;
}
