/*
 * Handles listing, starting and claiming item upgrades. Start branches by category: a tool pays
 * and gets a timer, and its level rises only in Claim; a vehicle gains a level or a star
 * immediately; equipment gains experience from the pieces it burns. The instance id ties a tool to
 * its timer, so Start and Claim must both use it. Start and Claim end in TellChanges, which splits
 * the pending inventory changes into the upgraded item and the rest.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Economy;
using GameServer.Features.Inventory;
using GameServer.Features.Timers;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.ItemUpgrades;
using Tarnwick.Server.ItemUpgrades.Configs;
using Tarnwick.Server.ItemUpgrades.Responses;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.Timers.Payloads;
using Tarnwick.Utility.Constants;

namespace GameServer.Features.ItemUpgrades;

/// <summary>Tells how far the player has built a kind of business.</summary>
internal interface IBusinessLevels : IService
{
    /// <summary>
    /// UpgradeVehicle asks each source in turn until one reports a high enough level.
    /// </summary>
    int Level(Call call, string businessId);
}

/// <summary>Upgrades a tool after a timer, a vehicle at once, and a piece of gear by burning others.</summary>
internal sealed class ItemUpgradeFeature(
    ItemUpgradeData data, Items items, Costs costs, Wallet wallet, JobTimers timers, IEnumerable<IBusinessLevels> businesses) : IFeature
{
    /// <summary>
    /// StartTool starts timers under this name and the list request filters by it, so the two must
    /// agree.
    /// </summary>
    private const string TimerSystem = "ItemUpgrade";

    private readonly Formula _levelCost = new(VehicleUpgradeConfig.LevelCostFormulaKey, data.LevelCostFormula());

    public void Register(ProcedureMap procedures)
    {
        procedures.List<ListRequest, ItemUpgradeRefreshResponse>(ServerRpcConstants.ItemUpgrades.LIST, (call, request) => new ItemUpgradeRefreshResponse
        {
            Config = request.IncludeConfig ? data.Config : null,
            ItemUpgrades = timers.All(call).Where(timer => timer.Value.System == TimerSystem).ToDictionary(),
        });
        procedures.Action<ItemUpgradeStartRequest, ItemUpgradeStartResponse>(ServerRpcConstants.ItemUpgrades.START, Start);
        procedures.Action<ItemUpgradeClaimRequest, ItemUpgradeClaimResponse>(ServerRpcConstants.ItemUpgrades.CLAIM, Claim);
    }

    private ItemUpgradeStartResponse Start(Call call, ItemUpgradeStartRequest request)
    {
        var item = Owned(call, request.InstanceId);
        var definition = items.Definition(item.Id);
        // A definition without "upgradable" counts as 1, so only an explicit 0 forbids the
        // upgrade.
        if (definition.NumericProperties.GetValueOrDefault("upgradable", 1) == 0) throw new Refusal($"{item.Id} cannot be upgraded.");
        TimerPayload? timer = null;
        switch (definition.Category)
        {
            case ItemKinds.Tool: timer = StartTool(call, request.InstanceId, item); break;
            case ItemKinds.Vehicle: UpgradeVehicle(call, item); break;
            case ItemKinds.Equipment: Boost(call, request.InstanceId, item, request.BurnedItemInstanceIds ?? []); break;
            default: throw new Refusal($"{item.Id} cannot be upgraded.");
        }
        var (upgraded, others) = TellChanges(call, request.InstanceId, item);
        return new ItemUpgradeStartResponse { Item = upgraded, Timer = timer, Items = others, Wallet = wallet.Balances(call) };
    }

    private ItemUpgradeClaimResponse Claim(Call call, ItemUpgradeClaimRequest request)
    {
        var tool = Owned(call, request.InstanceId);
        // Finish runs before the level is raised, so the level stays as it is if Finish throws.
        timers.Finish(call, request.InstanceId);
        tool.Numbers["level"]++;
        var (upgraded, others) = TellChanges(call, request.InstanceId, tool);
        return new ItemUpgradeClaimResponse { Item = upgraded, Items = others };
    }

    private TimerPayload StartTool(Call call, string instanceId, OwnedItem tool)
    {
        // The entry for the next level holds the price and the duration: a tool at level 4 uses
        // "5". If there is no such entry, the tool is at its top.
        if (!data.Config.Tool.Levels.TryGetValue($"{tool.Number("level") + 1}", out var next)) throw new Refusal("This tool is at its top level.");
        costs.Pay(call, next.Cost);
        return timers.Start(call, TimerSystem, instanceId, next.Duration);
    }

    private void UpgradeVehicle(Call call, OwnedItem vehicle)
    {
        var rules = data.Config.Vehicle;
        var (level, stars) = (vehicle.Number("level"), vehicle.Number("shards"));
        // The rules for the vehicle's present level apply before either kind of step, a level or a
        // star. Each listed business must reach its level in at least one source.
        foreach (var (business, needed) in rules.BusinessUpgradeRequirements.Where(rule => rule.UpgradeLevel == level).SelectMany(rule => rule.Businesses))
            if (!businesses.Any(source => source.Level(call, business) >= needed)) throw new Refusal($"This upgrade needs {business} at level {needed}.");
        // The level and the stars together decide whether the next step is a level. If it is not,
        // the step is a star.
        if (rules.GivesLevel(level, stars))
        {
            // The level price is the configured base cost times a factor computed from the level
            // and stars before the upgrade.
            var factor = _levelCost.Evaluate(new() { ["level"] = level, ["star-level"] = stars });
            costs.Pay(call, new ResourcesPayload { Items = Scale(rules.LevelCost.Items, factor), Currencies = Scale(rules.LevelCost.Currencies, factor) });
            vehicle.Numbers["level"] = level + 1;
            return;
        }
        // The last requirement is also the highest number of stars. This check keeps the index
        // into ShardCost below within range.
        if (stars >= rules.ShardRequirements[^1]) throw new Refusal("This vehicle is at its top level.");
        costs.Pay(call, rules.ShardCost[stars]);
        vehicle.Numbers["shards"] = stars + 1;
    }

    private void Boost(Call call, string instanceId, OwnedItem target, string[] burnedIds)
    {
        var experience = target.Number("experience");
        // The experience at which the top level begins: a MaxLevel of 10 gives (10 - 1) * 100 =
        // 900.
        var most = (RarityRules(target).MaxLevel - 1) * ItemStats.ExperiencePerLevel;
        if (experience >= most) throw new Refusal("This piece is at its top level.");
        if (burnedIds.Length == 0) throw new Refusal("There is nothing to burn.");
        foreach (var id in burnedIds)
        {
            // A piece that is named twice is no longer owned the second time.
            var burned = Owned(call, id);
            if (id == instanceId || items.Definition(burned.Id).Category != ItemKinds.Equipment) throw new Refusal($"{burned.Id} cannot be burned for this.");
            if (call.State<EquipmentState>().Slots.ContainsValue(id)) throw new Refusal("A piece that is worn cannot be burned.");
            // A burned piece gives the base value of its rarity plus a share of its own
            // experience, rounded down. With a base of 50, a share of 0.5 and 251 experience, it
            // gives 50 + 125 = 175.
            experience += RarityRules(burned).BaseExperience + (int)(data.Config.Equipment.SavedExperienceAfterBurn * burned.Number("experience"));
            items.RemoveInstance(call, id);
        }
        // Experience above the cap is lost: 850 plus 175 with a cap of 900 is stored as 900.
        target.Numbers["experience"] = Math.Min(experience, most);
    }

    /// <summary>
    /// Fractions are cut off, so 25 at a factor of 1.5 costs 37. A missing table stays null.
    /// </summary>
    private static Dictionary<string, long>? Scale(Dictionary<string, long>? amounts, float factor) =>
        amounts?.ToDictionary(line => line.Key, line => (long)(factor * line.Value));

    /// <summary>
    /// Takes the rarity from the definition or the roll, so a target and a burned piece may follow
    /// different rules.
    /// </summary>
    private EquipmentUpgradeConfig.Rarity RarityRules(OwnedItem piece) => data.Config.Equipment.Rarities[ItemStats.Rarity(items.Definition(piece.Id), piece)];

    /// <summary>
    /// Handles a missing id and an unknown one alike, with a refusal, so callers never get null.
    /// </summary>
    private OwnedItem Owned(Call call, string? instanceId) =>
        (instanceId is null ? null : items.Find(call, instanceId)) ?? throw new Refusal("This item is not owned.");

    private (InventoryItemPayload Upgraded, Dictionary<string, InventoryItemPayload> Others) TellChanges(Call call, string instanceId, OwnedItem item)
    {
        // Starting a tool's timer doesn't change the tool itself. Without this mark it could be
        // absent from the changes, and the reply would have no upgraded item.
        items.Changed(call, instanceId, item.Id);
        var changes = items.TellChanges(call);
        // The upgraded item has its own field in the reply, so it is taken out of the rest. Burned
        // pieces remain there with a count of 0.
        changes.Remove(instanceId, out var upgraded);
        return (upgraded, changes);
    }
}
