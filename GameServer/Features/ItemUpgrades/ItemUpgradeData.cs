/*
 * Holds the upgrade rules for tools, vehicles and equipment, and checks that ItemUpgradeFeature
 * can index them without running out of range. LevelCostFormula adapts the vehicle formula, and
 * both Check and the feature use that adapted text.
 */
using System.Linq;
using GameServer.Core;
using GameServer.Features.Inventory;
using GameServer.Features.Rewards;
using Tarnwick.Server.ItemUpgrades.Configs;

namespace GameServer.Features.ItemUpgrades;

[GameData("item-upgrades")]
internal sealed class ItemUpgradeData : IGameData
{
    public ItemUpgradeConfig Config { get; set; } = new();

    /// <summary>The game reads the vehicle's attributes in this formula. The server has no traits and passes them as parameters.</summary>
    public string LevelCostFormula() => Config.Vehicle.LevelCostFormula.Replace("source.attr[", "[");

    public void Check(DataCheck check)
    {
        var levels = Config.Tool.Levels;
        // StartTool looks up the current level plus one and takes a missing key for the top level,
        // so the keys "1", "2" and "4" would stop tools at level 2.
        check.That(Enumerable.Range(1, levels.Count).All(level => levels.ContainsKey($"{level}")), "config.tool.levels", "they count from 1 without gaps.");
        foreach (var (level, step) in levels) check.Cost($"config.tool.levels.{level}.cost", step.Cost);

        var vehicle = Config.Vehicle;
        // UpgradeVehicle reads the last shard requirement, which would throw on an empty array.
        check.That(vehicle.LevelRequirements.Length > 0 && vehicle.LevelRequirements.Length == vehicle.ShardRequirements.Length,
            "config.vehicle.shard_requirements", "each tier needs one level requirement and one shard requirement.");
        // The cost is indexed by the stars already owned. A last requirement of 5 uses the indexes
        // 0 to 4 and so needs 5 costs.
        check.That(vehicle.ShardCost.Length >= vehicle.ShardRequirements.LastOrDefault(), "config.vehicle.shard_cost", "each star needs its cost.");
        check.That(Formula.Works(LevelCostFormula(), ["level", "star-level"]), "config.vehicle.additional_properties",
            "the level_cost_formula is missing or cannot be computed.");
        check.Cost("config.vehicle.level_cost", vehicle.LevelCost);
        foreach (var cost in vehicle.ShardCost) check.Cost("config.vehicle.shard_cost", cost);

        // RarityRules indexes this table directly by a piece's rarity.
        foreach (var rarity in check.Data<InventoryData>().Config.AdditionalProperties.BaseRarities.Keys)
            check.That(Config.Equipment.Rarities.ContainsKey(rarity), "config.equipment.rarities", $"the rarity {rarity} is missing.");
    }
}
