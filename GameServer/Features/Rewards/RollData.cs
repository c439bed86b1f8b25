using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Inventory;
using Tarnwick.Server.Rewards;

namespace GameServer.Features.Rewards;

/// <summary>How equipment is rolled.</summary>
[GameData("rolls")]
sealed class RollData : IGameData
{
    public RewardSystemConfig Config { get; set; } = new();

    public void Check(DataCheck check)
    {
        var items = check.Data<InventoryData>().Config;
        var rarities = items.AdditionalProperties.BaseRarities;
        foreach (var (rarity, weight) in Config.Rarities.Equipment)
        {
            check.That(rarities.ContainsKey(rarity) && weight > 0, $"config.roll_weight: {rarity} is no rarity, or its weight is not above 0.");
            check.That(Config.Stars.Equipment.GetValueOrDefault(rarity)?.Values.Sum() > 0, $"config.roll_stars: {rarity} has no stars.");
        }
        check.That(Config.Rarities.Equipment.Count > 0, "config.roll_weight.equipment is empty.");
        foreach (var (set, byRarity) in Config.Modifiers.Equipment.Sets)
        {
            check.That(items.Sets.ContainsKey(set), $"config.roll_modifiers: there is no item set {set}.");
            foreach (var (rarity, modifiers) in byRarity)
            {
                check.That(rarities.ContainsKey(rarity), $"config.roll_modifiers: {set} names the unknown rarity {rarity}.");
                foreach (var (stat, range) in modifiers)
                    check.That(items.Attributes.Contains(stat) && range.Min <= range.Max, $"config.roll_modifiers: {set}, {rarity}: {stat} is no attribute, or its range is empty.");
            }
        }
    }
}
