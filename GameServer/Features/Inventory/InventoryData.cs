/*
 * Holds the item configuration and the start items, and checks them for what the other inventory
 * and upgrade classes take for granted. The public Check covers links between the tables and calls
 * the private one for each item, which covers its id, category, properties and formulas. Code that
 * indexes a dictionary directly, such as ItemStats with its formulas, relies on these checks.
 * ItemKinds names the categories by which that code branches.
 */
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Economy;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Inventory.Payloads;

namespace GameServer.Features.Inventory;

[GameData("inventory")]
internal sealed class InventoryData : IGameData
{
    public InventoryConfig Config { get; set; } = new();
    public ServerPart Server { get; set; } = new();

    public sealed class ServerPart
    {
        /// <summary>What a new player owns.</summary>
        public Dictionary<string, long> Start { get; set; } = [];
    }

    public void Check(DataCheck check)
    {
        foreach (var (id, item) in Config.Items) Check(check, id, item);
        // Items.Add throws for an unknown id, which would break the creation of an account.
        check.Known("server.start", "item", Server.Start.Keys, Config.Items.Keys);
        // Items.Add refuses a negative amount, and an amount of 0 would leave an empty stack.
        foreach (var (id, amount) in Server.Start) check.That(amount > 0, $"server.start.{id}", "the amount must be above 0.");
        foreach (var (id, set) in Config.Sets)
            check.That(set.Id == id, $"config.sets.{id}", $"its \"id\" is {set.Id}.");
        foreach (var id in new[] { "to-tool", "veh-ventura" }) check.That(Config.Items.ContainsKey(id), "config.items", $"the item {id} is missing.");
        check.That(Config.Sets.ContainsKey("utility"), "config.sets", "the set utility is missing.");
        // ItemStats.Rarity falls back to "common" when neither the definition nor the item names a
        // rarity, and gear lines do the same when the option is left out.
        check.That(Config.AdditionalProperties.BaseRarities.ContainsKey("common"), "config.additional_properties.base-rarities",
            "the rarity common is missing.");
    }

    private void Check(DataCheck check, string id, InventoryItemPayload item)
    {
        var where = $"config.items.{id}";
        check.That(item.Id == id, where, $"its \"id\" is {item.Id}.");
        check.That(!id.Contains('#'), where, "an id must not contain #.");
        check.Known($"{where}.category", "category", [item.Category], ItemKinds.All);
        check.That(item.NumericProperties.ContainsKey("weight"), $"{where}.numeric_properties", "the numeric property \"weight\" is missing.");
        check.That(!check.Data<EconomyData>().Server.Currencies.Contains(id), where, "a currency has the same id.");
        check.Known($"{where}.item_sets", "item set", item.ItemSets, Config.Sets.Keys);
        // Items.AddInstance reads "equipment-slot" without a fallback when an item equips itself.
        if (ItemKinds.IsWorn(item.Category))
            check.That(item.NumericProperties.ContainsKey("equipment-slot"), $"{where}.numeric_properties",
                "the numeric property \"equipment-slot\" is missing.");
        if (item.Category == ItemKinds.Vehicle)
            check.That(id.Split('-').Length == 2, where, "a vehicle's id has two words joined by \"-\".");

        var formulas = Config.AdditionalProperties.StatFormulas;
        var known = ItemStats.FormulaNames(item).ToList();
        foreach (var stat in ItemStats.BaseStats(item))
        {
            // All base stats of a tool are checked against one shared formula, whereas equipment
            // needs a formula per stat: the property "bs-power" needs the formula "power".
            // Vehicles need none, because ItemStats computes them with fixed steps.
            var name = item.Category == ItemKinds.Tool ? ItemStats.ToolFormula : stat.Name;
            if (item.Category is ItemKinds.Tool or ItemKinds.Equipment)
                check.That(formulas.TryGetValue(name, out var text) && Formula.Works(text, known), where,
                    $"the formula {name} is missing or cannot be computed.");
        }
    }
}

/// <summary>The categories of items.</summary>
internal static class ItemKinds
{
    public const string Tool = "tool";
    public const string Vehicle = "vehicle";
    public const string Equipment = "equipment";
    public const string Goon = "goon";
    public const string Recipe = "recipe";

    public static readonly string[] All = [Tool, Vehicle, Equipment, Goon, Recipe, "resource", "consumable"];

    /// <summary>
    /// Decides which items a gear line accepts and which ones must have an "equipment-slot".
    /// </summary>
    public static bool IsWorn(string category) => category is Tool or Vehicle or Equipment;
}
