/*
 * Computes stats, power and rarity from an item's definition and the numbers stored on the owned
 * item. Of branches by category: tools and equipment go through configured formulas, vehicles
 * through fixed steps, and other kinds have no stats. Items.Payload calls Of first and hands the
 * result to Power. The static helpers also serve InventoryData.Check, so the names it tests
 * formulas with are those supplied here.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using Tarnwick.Server.Inventory;

namespace GameServer.Features.Inventory;

/// <summary>Computes what an owned item is worth from its definition and its level.</summary>
internal sealed class ItemStats(InventoryData data) : IService
{
    public const string ToolFormula = "tool-rss-damage";
    public const int ExperiencePerLevel = 100;
    private const string BasePrefix = "bs-";

    /// <summary>
    /// The formulas are built once from the configuration and then shared by all calculations.
    /// </summary>
    private readonly Dictionary<string, Formula> _formulas =
        data.Config.AdditionalProperties.StatFormulas.ToDictionary(f => f.Key, f => new Formula(f.Key, f.Value));

    /// <summary>
    /// Picks the properties that start with "bs-" and cuts the prefix off, so "bs-power" becomes
    /// "power".
    /// </summary>
    public static IEnumerable<(string Name, double Value)> BaseStats(InventoryItemPayload definition) =>
        from property in definition.NumericProperties
        where property.Key.StartsWith(BasePrefix, StringComparison.Ordinal)
        select (property.Key[BasePrefix.Length..], property.Value);

    /// <summary>The names that the formulas of such an item may use.</summary>
    public static IEnumerable<string> FormulaNames(InventoryItemPayload definition) => definition.Category == ItemKinds.Tool
        ? ["base", "level"]
        : definition.NumericProperties.Keys.Where(k => k.StartsWith(BasePrefix, StringComparison.Ordinal)).Append("level").Append("base-rarities");

    /// <summary>
    /// Only the "rss-damage" of a tool grows with its level. A vehicle gains 5 per level and 15 per
    /// shard on each stat: a base of 100 at level 3 with 2 shards gives 100 + 15 + 30 = 145.
    /// </summary>
    public Dictionary<string, long> Of(InventoryItemPayload definition, OwnedItem item) => definition.Category switch
    {
        ItemKinds.Tool => BaseStats(definition).ToDictionary(s => s.Name, s => s.Name == "rss-damage" ? Tool(s.Value, item) : (long)s.Value),
        ItemKinds.Vehicle => BaseStats(definition).ToDictionary(s => s.Name, s => (long)(s.Value + 5 * item.Number("level") + 15 * item.Number("shards"))),
        ItemKinds.Equipment => Equipment(definition, item),
        _ => [],
    };

    /// <summary>
    /// A tool's power is ten times its level, whatever its stats. Other kinds use their "power"
    /// stat, or 0 without one.
    /// </summary>
    public static long Power(InventoryItemPayload definition, OwnedItem item, Dictionary<string, long> stats) =>
        definition.Category == ItemKinds.Tool ? (long)item.Number("level") * 10 : stats.GetValueOrDefault("power");

    /// <summary>
    /// A rarity fixed in the definition wins over the rolled one.
    /// </summary>
    public static string Rarity(InventoryItemPayload definition, OwnedItem item) =>
        definition.StringProperties.GetValueOrDefault("rarity") ?? item.Texts.GetValueOrDefault("rarity") ?? "common";

    private long Tool(double value, OwnedItem item) =>
        (long)_formulas[ToolFormula].Evaluate(new() { ["base"] = (float)value, ["level"] = item.Number("level") });

    private Dictionary<string, long> Equipment(InventoryItemPayload definition, OwnedItem item)
    {
        // The keys keep the "bs-" prefix here, because the formulas refer to them by that name.
        var parameters = BaseStats(definition).ToDictionary(s => BasePrefix + s.Name, s => (float)s.Value);
        // Whole-number division, so a level counts only once it is full: 199 experience is level 2
        // and 200 is level 3.
        parameters["level"] = item.Number("experience") / ExperiencePerLevel + 1;
        parameters["base-rarities"] = data.Config.AdditionalProperties.BaseRarities.GetValueOrDefault(Rarity(definition, item));
        // The game rounds the stats in its boost preview, so the server must round them too.
        return BaseStats(definition).ToDictionary(s => s.Name, s => (long)MathF.Round(_formulas[s.Name].Evaluate(parameters)));
    }
}
