/*
 * Holds the game data of the businesses and checks it for the rules that the business code relies
 * on. Config is the part that the list call can send to the client, while Server maps the
 * instances in the world to their kinds. Check goes through references, rates, costs and formulas
 * and calls CheckBusiness for each business. BusinessRules looks up levels, rates and formulas
 * without a fallback, so a gap that slipped through here would fail in the middle of a player's
 * call.
 */
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Rewards;
using Tarnwick.Server.Businesses.Payloads.Definitions;

namespace GameServer.Features.Businesses;

[GameData("businesses")]
internal sealed class BusinessData : IGameData
{
    public BusinessConfig Config { get; set; } = new();

    public ServerPart Server { get; set; } = new();

    public sealed class ServerPart
    {
        /// <summary>The kind of each business that stands in the world, by instance id. No other business can be unlocked.</summary>
        public Dictionary<string, string> Instances { get; set; } = [];
    }

    public void Check(DataCheck check)
    {
        // Unlock takes the kind from this table and later steps index Config.Businesses with it,
        // so each kind listed must exist there.
        check.Known("server.instances", "business", Server.Instances.Values, Config.Businesses.Keys);
        // The range starts at level 0 and includes the top level: with a maximum of 3, the keys 0,
        // 1, 2 and 3 must exist.
        check.That(Enumerable.Range(0, Config.MaxBusinessLevel + 1).All(Config.AdditionalProperties.IncomeRates.ContainsKey),
            "config.additional_properties.income_rates", "each business level needs its rate.");
        foreach (var (id, business) in Config.Businesses) CheckBusiness(check, id, business);
        foreach (var (id, component) in Config.Components) check.Cost($"config.components.{id}.upgrade_cost", component.UpgradeCost);

        string[] stats = [.. new BusinessStatsDefinition().ToEnumerable().Select(stat => stat.Key)];
        var formulas = Config.Properties.Formulas;
        foreach (var stat in stats)
        {
            // The parameter names must match those that BusinessRules.Describe passes in. For the
            // stat power they are level, bs-power and power_component_sum; a component has no sum
            // to draw on.
            CheckFormula("business", formulas.Business, stat, ["level", $"bs-{stat}", $"{stat}_component_sum"]);
            CheckFormula("component", formulas.Component, stat, ["level", $"bs-{stat}"]);
        }
        CheckFormula("business", formulas.Business, "yield", [.. stats, "time", "income_rate", "business_rate"]);
        CheckFormula("business", formulas.Business, "time_till_full", [.. stats, "yield", "income_rate", "business_rate"]);
        CheckFormula("component", formulas.Component, "upgrade", ["level", "upgrade_cost"]);

        // The lookup comes first, so a missing formula is reported like a broken one and its text
        // is not tried.
        void CheckFormula(string table, Dictionary<string, string> texts, string name, string[] parameters) =>
            check.That(texts.TryGetValue(name, out var text) && Formula.Works(text, parameters),
                $"config.client_properties.formulas.{table}", $"the formula {name} is missing or cannot be computed.");
    }

    private void CheckBusiness(DataCheck check, string id, BusinessDefinition business)
    {
        var where = $"config.businesses.{id}";
        // The hyphen splits the id: "a-b" passes, "a" and "a-b-c" do not.
        check.That(business.Id == id && id.Split('-').Length == 2, $"{where}.id", "it must equal its key and have two parts joined by a hyphen.");
        check.That(Server.Instances.ContainsValue(id), "server.instances", $"{id} is missing.");
        check.That(Config.AdditionalProperties.BusinessRates.ContainsKey(id), "config.additional_properties.business_rates", $"{id} has no rate.");
        // BusinessRules.Yield limits each line of the yield to the full capacity by itself, so a
        // second line could fill the same safe twice.
        check.That(business.Yield.Values.Count == 1, $"{where}.yield", "a business yields exactly one item.");
        // A business can rise as far as it has levels, so this bound keeps it within the income
        // rates checked above.
        check.That(business.Levels.Length > 0 && business.Levels.Length <= Config.MaxBusinessLevel, $"{where}.levels", "it needs 1 to max_business_level.");
        check.Cost($"{where}.yield", business.Yield);
        check.Known($"{where}.parent_businesses", "business", business.ParentBusinesses ?? [], Config.Businesses.Keys);
        foreach (var level in business.Levels) check.Cost($"{where}.levels", level.Cost);

        var unlocks = business.Levels.SelectMany(level => level.Unlocks ?? []).Select(unlock => unlock.Id).ToArray();
        check.Known($"{where}.levels", "component", unlocks, Config.Components.Keys);
        // RaiseLevel keeps a component that is already there, so the level given by a second
        // unlock would be lost.
        check.That(unlocks.Distinct().Count() == unlocks.Length, $"{where}.levels", "a component is unlocked twice.");
        // A new business has no components until its first level brings them, and Yield cuts every
        // payout down to the capacity. The component must also start above level 0 to count here.
        var first = business.Levels.FirstOrDefault().Unlocks ?? [];
        check.That(first.Any(unlock => unlock.Level > 0 && Config.Components.GetValueOrDefault(unlock.Id).Stats.Capacity > 0),
            $"{where}.levels", "the first level must bring a component with capacity, or the business has no safe.");
    }
}
