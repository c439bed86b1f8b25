using System;
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using Tarnwick.Server.Inventory;

namespace GameServer.Features.Inventory;

/// <summary>Computes what an owned item is worth from its definition and its level.</summary>
sealed class ItemStats(InventoryData data) : IService
{
    public const string ToolFormula = "tool-rss-damage";
    const string BasePrefix = "bs-";
    const int ExperiencePerLevel = 100;

    readonly Dictionary<string, Formula> _formulas =
        data.Config.AdditionalProperties.StatFormulas.ToDictionary(f => f.Key, f => new Formula(f.Key, f.Value));

    public static IEnumerable<(string Name, double Value)> BaseStats(InventoryItemPayload definition) =>
        from property in definition.NumericProperties
        where property.Key.StartsWith(BasePrefix, StringComparison.Ordinal)
        select (property.Key[BasePrefix.Length..], property.Value);

    /// <summary>The names that the formulas of such an item may use.</summary>
    public static IEnumerable<string> FormulaNames(InventoryItemPayload definition) => definition.Category == ItemKinds.Tool
        ? ["base", "level"]
        : definition.NumericProperties.Keys.Where(k => k.StartsWith(BasePrefix, StringComparison.Ordinal)).Append("level").Append("base-rarities");

    public Dictionary<string, long> Of(InventoryItemPayload definition, OwnedItem item) => definition.Category switch
    {
        ItemKinds.Tool => BaseStats(definition).ToDictionary(s => s.Name, s => Tool(s.Value, item)),
        ItemKinds.Vehicle => BaseStats(definition).ToDictionary(s => s.Name, s => (long)(s.Value + 5 * Number(item, "level") + 20 * Number(item, "shards"))),
        ItemKinds.Equipment => Equipment(definition, item),
        _ => [],
    };

    public static long Power(InventoryItemPayload definition, OwnedItem item, Dictionary<string, long> stats) =>
        definition.Category == ItemKinds.Tool ? (long)Number(item, "level") * 10 : stats.GetValueOrDefault("power");

    static double Number(OwnedItem item, string name) => item.Numbers.GetValueOrDefault(name);

    long Tool(double value, OwnedItem item) =>
        (long)_formulas[ToolFormula].Evaluate(new() { ["base"] = (float)value, ["level"] = (float)Number(item, "level") });

    Dictionary<string, long> Equipment(InventoryItemPayload definition, OwnedItem item)
    {
        var rarity = definition.StringProperties.GetValueOrDefault("rarity") ?? item.Texts.GetValueOrDefault("rarity") ?? "common";
        var parameters = BaseStats(definition).ToDictionary(s => BasePrefix + s.Name, s => (float)s.Value);
        parameters["level"] = (int)Number(item, "experience") / ExperiencePerLevel + 1;
        parameters["base-rarities"] = data.Config.AdditionalProperties.BaseRarities.GetValueOrDefault(rarity);
        return BaseStats(definition).ToDictionary(s => s.Name, s => (long)_formulas[s.Name].Evaluate(parameters));
    }
}
