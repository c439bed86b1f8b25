using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Inventory;
using GameServer.Features.Store;
using Tarnwick.Server.Rewards;

namespace GameServer.Features.Rewards;

/// <summary>How equipment is rolled.</summary>
[GameData("rolls")]
internal sealed class RollData : IGameData
{
    public RewardSystemConfig Config { get; set; } = new();

    public void Check(DataCheck check)
    {
        var items = check.Data<InventoryData>().Config;
        var rarities = items.AdditionalProperties.BaseRarities.Keys;
        check.That(Config.Rarities.Equipment.Count > 0, "config.roll_weight.equipment", "there is no rarity to roll.");
        check.Known("config.roll_weight.equipment", "rarity", Config.Rarities.Equipment.Keys, rarities);
        foreach (var (rarity, weight) in Config.Rarities.Equipment)
        {
            check.That(weight > 0, $"config.roll_weight.equipment.{rarity}", "it must be above 0.");
            check.That(Config.Stars.Equipment.GetValueOrDefault(rarity)?.Values.Sum() > 0, "config.roll_stars.equipment", $"{rarity} has no stars.");
        }
        CheckGachas(check);
        const string sets = "config.roll_modifiers.equipment.sets";
        check.Known(sets, "item set", Config.Modifiers.Equipment.Sets.Keys, items.Sets.Keys);
        foreach (var (set, byRarity) in Config.Modifiers.Equipment.Sets)
        {
            check.Known($"{sets}.{set}", "rarity", byRarity.Keys, rarities);
            foreach (var (rarity, modifiers) in byRarity)
            {
                check.Known($"{sets}.{set}.{rarity}", "attribute", modifiers.Keys, items.Attributes);
                foreach (var (stat, range) in modifiers) check.That(range.Min <= range.Max, $"{sets}.{set}.{rarity}.{stat}", "its range is empty.");
            }
        }
    }

    private void CheckGachas(DataCheck check)
    {
        foreach (var (gacha, pity) in Config.Pity)
        {
            check.Known($"config.pity_definitions.{gacha}", "rarity", pity.Rarities.Keys, Config.Rarities.Equipment.Keys);
            check.That(pity.Rarities.Values.All(rule => rule.Threshold > 0), $"config.pity_definitions.{gacha}", "a threshold must be above 0.");
        }
        var definitions = check.Data<InventoryData>().Config.Items;
        foreach (var offer in check.Data<StoreData>().Server.Items)
        {
            if (!offer.AdditionalProperties.TryGetValue(Pity.Property, out var gacha)) continue;
            check.Known("config.pity_definitions", "gacha", [gacha], Config.Pity.Keys);
            // A piece that can't take the forced rarity would make the guarantee come late.
            foreach (var id in (offer.AvailableRewards.Weighted ?? []).SelectMany(group => group.Items.Keys))
                check.That(definitions.GetValueOrDefault(id) is { Category: ItemKinds.Equipment } piece && !piece.StringProperties.ContainsKey("rarity"),
                    $"config.pity_definitions.{gacha}", $"{offer.Id} draws {id}, which is no equipment with a rolled rarity.");
        }
    }
}
