/*
 * Extends DataCheck with checks for costs, fixed rewards and reward definitions, so that bad game
 * data is reported with its place. The three public methods share the private helpers, which
 * compare ids with the inventory, economy and energy data. The two Reward overloads report missing
 * maps and stop there, because their later checks read those maps. The limits fit what Rewards and
 * Dice do with the data.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Economy;
using GameServer.Features.Inventory;
using Tarnwick.Server.Payloads;

namespace GameServer.Features.Rewards;

/// <summary>Checks the costs and rewards that any file of game data may hold.</summary>
internal static class RewardChecks
{
    public static void Cost(this DataCheck check, string where, ResourcesPayload cost)
    {
        // A cost may leave out either map, and a missing one counts as empty.
        Items(check, where, (cost.Items ?? []).Keys);
        Currencies(check, where, (cost.Currencies ?? []).Keys);
        check.That(cost.Values.Values.All(amount => amount is > 0 and <= int.MaxValue), where, "an amount is not above 0.");
        foreach (var id in (cost.Items ?? []).Keys)
            check.That(check.Data<InventoryData>().Config.Items.GetValueOrDefault(id) is not { Stackable: false },
                $"{where}.items.{id}", "what does not stack cannot be a cost.");
    }

    public static void Reward(this DataCheck check, string where, RewardPayload reward)
    {
        if (reward.Items == null || reward.Currencies == null || reward.Energies == null || reward.EnergyModifiers == null
            || reward.RewardModifiers == null || reward.ItemInstances == null)
        {
            check.That(false, where, "a reward needs all its maps and lists, empty or not.");
            return;
        }
        Items(check, where, reward.Items.Keys);
        Currencies(check, where, reward.Currencies.Keys);
        Energies(check, where, reward.Energies.Keys);
        // NumberStyles.None accepts digits only, so "-5", "1,000" and " 5" are reported. Rewards
        // parses these texts with the same style and would throw on them.
        foreach (var text in reward.Items.Values.Concat(reward.Currencies.Values))
            check.That(int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var amount) && amount > 0, where, $"\"{text}\" is no amount.");
    }

    public static void Reward(this DataCheck check, string where, RewardDefinitionPayload definition)
    {
        if (definition.Guaranteed.Items == null || definition.Weighted == null)
        {
            check.That(false, where, "a reward definition needs \"guaranteed\" and \"weighted\", empty or not.");
            return;
        }
        Group(check, $"{where}.guaranteed", definition.Guaranteed);
        for (var i = 0; i < definition.Weighted.Count; i++)
        {
            Group(check, $"{where}.weighted[{i}]", definition.Weighted[i]);
            // The draw picks in proportion to weight, so a group of weight 0 would never come up
            // beside others.
            check.That(definition.Weighted[i].Weight > 0, $"{where}.weighted[{i}].weight", "it must be above 0.");
        }
        // Weights of 70 and 30 need a total of 100. The server's own draw adds up the weights
        // itself and doesn't read this total.
        check.That(definition.TotalWeight == definition.Weighted.Sum(g => g.Weight), $"{where}.total_weight", "it is not the sum of the weights.");
        check.That(definition.MaxRolls == 0 || definition.Weighted.Count > 0, $"{where}.max_rolls", "there is nothing to draw.");
        // MaxRepeatRolls caps how often one group can be drawn, and 0 means no cap. With 3 groups
        // and a cap of 2 there are 6 draws at most, so max_rolls of 7 is reported; Dice.Draw would
        // run out of groups and stop early.
        check.That(definition.MaxRepeatRolls == 0 || definition.MaxRepeatRolls * definition.Weighted.Count >= definition.MaxRolls,
            $"{where}.max_rolls", "there is too little to draw.");
    }

    private static void Group(DataCheck check, string where, RewardDefinitionPayload.Rewards group)
    {
        Items(check, where, group.Items.Keys);
        Currencies(check, where, group.Currencies.Keys);
        Energies(check, where, group.Energies.Keys);
        var ranges = group.Items.Values.Select(i => (i.Min, i.Max))
            .Concat(group.Currencies.Values.Select(c => (c.Min, c.Max)))
            .Concat(group.Energies.Values.Select(e => ((long)e.Min, (long)e.Max)));
        // Equal ends are allowed and give a fixed amount, and a minimum of 0 means that the line
        // may give nothing.
        check.That(ranges.All(r => 0 <= r.Item1 && r.Item1 <= r.Item2 && r.Item2 <= int.MaxValue), where, "an amount's range is empty.");
    }

    private static void Items(DataCheck check, string where, IEnumerable<string> ids) =>
        check.Known($"{where}.items", "item", ids, check.Data<InventoryData>().Config.Items.Keys);

    private static void Currencies(DataCheck check, string where, IEnumerable<string> ids) =>
        check.Known($"{where}.currencies", "currency", ids, check.Data<EconomyData>().Server.Currencies);

    private static void Energies(DataCheck check, string where, IEnumerable<string> ids) =>
        check.Known($"{where}.energies", "energy", ids, check.Data<EnergyData>().Server.Energies.Keys);
}
