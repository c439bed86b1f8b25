/*
 * Keeps the player's businesses and computes what follows from their levels. Unlock adds a
 * business at level 0, and RaiseLevel takes it up one level and adds the components of that level.
 * Describe computes the stats, first of the components and then of the business, which uses their
 * sums; Yield builds on these stats. The methods take no payment and check no parents or timers:
 * BusinessFeature does that before it calls RaiseLevel, while BusinessLines raises levels
 * directly.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using Tarnwick.Server.Businesses.Payloads;
using Tarnwick.Server.Businesses.Payloads.Definitions;
using Tarnwick.Server.Payloads;

namespace GameServer.Features.Businesses;

internal sealed class BusinessState : IPlayerState
{
    public static string Name => "businesses";

    public Dictionary<string, OwnedBusiness> Businesses { get; set; } = [];
}

/// <summary>Only levels are stored. Stats are computed from them, so a change of the game data reaches every player.</summary>
internal sealed class OwnedBusiness
{
    public string Id { get; set; } = "";
    public string InstanceId { get; set; } = "";
    public int Level { get; set; }
    /// <summary>
    /// The moment from which the yield is counted. It is set when the first level is reached and
    /// again at each claim.
    /// </summary>
    public long ClaimedYieldAt { get; set; }

    /// <summary>The level of each unlocked component, by its record id.</summary>
    public Dictionary<string, int> Components { get; set; } = [];

    /// <summary>A component may reach this level, and the required ones must reach it before the next upgrade.</summary>
    public int ComponentCap() => 2 * Level;

    public string ComponentInstanceId(string componentId) => $"{InstanceId}-{componentId}";
}

/// <summary>Computes the stats, costs and yield of a business with the formulas that the game uses too.</summary>
internal sealed class BusinessRules(BusinessData data) : IService
{
    /// <summary>
    /// Formulas are parsed once, when the service is built, and looked up by name. A text that
    /// cannot be parsed would thus fail here and not at the first call.
    /// </summary>
    private readonly Dictionary<string, Formula> _business = Parse(data.Config.Properties.Formulas.Business);
    private readonly Dictionary<string, Formula> _component = Parse(data.Config.Properties.Formulas.Component);

    public OwnedBusiness Unlock(Call call, string id, string instanceId)
    {
        // The client sends both ids, so the kind listed for the instance must equal the one asked
        // for.
        if (data.Server.Instances.GetValueOrDefault(instanceId) != id) throw new Refusal("There is no such business.");
        var owned = call.State<BusinessState>().Businesses;
        // A business that is already there is kept, so a repeated unlock returns it with its level
        // and components unchanged.
        owned.TryAdd(instanceId, new OwnedBusiness { Id = id, InstanceId = instanceId });
        return owned[instanceId];
    }

    public BusinessDefinition.LevelPayload NextLevel(OwnedBusiness business)
    {
        // Levels counts from 0, so the entry at the current level describes the next one: at level
        // 0 it is Levels[0], which leads to level 1. With three levels, a business at level 3 is
        // refused.
        var levels = data.Config.Businesses[business.Id].Levels;
        return business.Level < levels.Length ? levels[business.Level] : throw new Refusal("This business is at its top level.");
    }

    public void RaiseLevel(Call call, OwnedBusiness business)
    {
        // The unlocks are read before the level changes, or NextLevel would give the entry after
        // the right one. A component that is already there keeps its level.
        foreach (var unlock in NextLevel(business).Unlocks ?? []) business.Components.TryAdd(unlock.Id, unlock.Level);
        // The comparison sees the level before the increment, so the clock starts only on the step
        // from 0 to 1. Later upgrades leave the time since the last claim untouched.
        if (business.Level++ == 0) business.ClaimedYieldAt = call.Now;
    }

    /// <summary>
    /// The formula runs once for each cost line, with that line's amount as upgrade_cost. The cast
    /// cuts off the fraction: 12.9 becomes 12.
    /// </summary>
    public ResourcesPayload ComponentCost(string componentId, int level) => Map(data.Config.Components[componentId].UpgradeCost,
        amount => (long)_component["upgrade"].Evaluate(new() { ["level"] = level, ["upgrade_cost"] = amount }));

    public ResourcesPayload Yield(Call call, OwnedBusiness business)
    {
        var (stats, rates) = (Describe(business).Stats, data.Config.AdditionalProperties);
        // Whole units since the last claim; the fraction is cut off before the units are
        // multiplied by the amount below. With 30.7 units, an amount of 2 and a capacity of 50,
        // the result is 2 * 30 = 60, limited to 50.
        var units = (long)_business["yield"].Evaluate(new(stats.ToEnumerable())
        {
            ["time"] = call.Now - business.ClaimedYieldAt,
            ["income_rate"] = rates.IncomeRates[business.Level],
            ["business_rate"] = rates.BusinessRates[business.Id],
        });
        return Map(data.Config.Businesses[business.Id].Yield, amount => Math.Clamp(amount * units, 0, (long)stats.Capacity));
    }

    public BusinessPayload Describe(OwnedBusiness business)
    {
        // A component stat with a base value of 0 or less stays 0 without running its formula, so
        // a component adds nothing to stats it does not have.
        var components = business.Components.Select(component => new BusinessComponentPayload
        {
            Id = component.Key,
            InstanceId = business.ComponentInstanceId(component.Key),
            Level = component.Value,
            Stats = Map(data.Config.Components[component.Key].Stats, (stat, value) =>
                value > 0 ? _component[stat].Evaluate(new() { ["level"] = component.Value, [$"bs-{stat}"] = value }) : 0),
        }).ToDictionary(component => component.InstanceId);
        // A lookup gives an empty sequence for a key it lacks, so a business without components
        // gets sums of 0 and its formulas still run.
        var componentStats = components.Values.SelectMany(component => component.Stats.ToEnumerable()).ToLookup(stat => stat.Key, stat => stat.Value);
        return new BusinessPayload
        {
            Id = business.Id,
            InstanceId = business.InstanceId,
            Level = business.Level,
            Components = components,
            ClaimedYieldAt = business.ClaimedYieldAt,
            Stats = Map(data.Config.Businesses[business.Id].Stats, (stat, value) =>
                _business[stat].Evaluate(new() { ["level"] = business.Level, [$"bs-{stat}"] = value, [$"{stat}_component_sum"] = componentStats[stat].Sum() })),
        };
    }

    private static Dictionary<string, Formula> Parse(Dictionary<string, string> texts) =>
        texts.ToDictionary(text => text.Key, text => new Formula(text.Key, text.Value));

    /// <summary>
    /// A missing list stays null and does not become empty, so callers have to allow for it, as
    /// Claim does.
    /// </summary>
    private static ResourcesPayload Map(ResourcesPayload lines, Func<long, long> change) => new()
    {
        Items = lines.Items?.ToDictionary(line => line.Key, line => change(line.Value)),
        Currencies = lines.Currencies?.ToDictionary(line => line.Key, line => change(line.Value)),
    };

    /// <summary>
    /// These names pick the formula and its bs- and sum parameters, so they must equal the keys
    /// that ToEnumerable gives.
    /// </summary>
    private static BusinessStatsDefinition Map(BusinessStatsDefinition stats, Func<string, float, float> change) => new()
    {
        Power = change("power", stats.Power),
        Income = change("income", stats.Income),
        Efficiency = change("efficiency", stats.Efficiency),
        Comfort = change("comfort", stats.Comfort),
        Capacity = change("capacity", stats.Capacity),
    };
}
