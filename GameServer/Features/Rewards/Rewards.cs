using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Economy;
using GameServer.Features.Inventory;
using Tarnwick.Server.Payloads;

namespace GameServer.Features.Rewards;

/// <summary>Gives rewards: fixed ones, and ones that are drawn.</summary>
sealed class Rewards(Wallet wallet, Energies energies, Items items, EquipmentRolls equipment, Pity pity) : IService
{
    /// <summary>Gives exactly what the record says and tells what became of it.</summary>
    public RewardPayload Grant(Call call, RewardPayload reward) => Grant(call, [reward]);

    /// <summary>Gives several rewards and tells them as one.</summary>
    public RewardPayload Grant(Call call, IEnumerable<RewardPayload> rewards)
    {
        var granted = new RewardBuilder();
        foreach (var reward in rewards)
        {
            foreach (var (id, amount) in reward.Items) Item(call, granted, id, Amount(amount), default);
            foreach (var (id, amount) in reward.Currencies) Currency(call, granted, id, Amount(amount));
            foreach (var (id, amount) in reward.Energies) Energy(call, granted, id, amount);
        }
        return granted.Build(call.Now);
    }

    public RewardPayload Grant(Call call, ResourcesPayload resources)
    {
        var granted = new RewardBuilder();
        foreach (var (id, amount) in resources.Items ?? []) Item(call, granted, id, amount, default);
        foreach (var (id, amount) in resources.Currencies ?? []) Currency(call, granted, id, amount);
        return granted.Build(call.Now);
    }

    /// <summary>Draws from a definition and gives the result. With a gacha, each piece of equipment counts towards its guarantee.</summary>
    public RewardPayload Roll(Call call, RewardDefinitionPayload definition, string? gacha = null)
    {
        var granted = new RewardBuilder();
        Group(call, granted, definition.Guaranteed, gacha);
        foreach (var group in Dice.Draw(definition.Weighted ?? [], g => g.Weight, definition.MaxRolls, definition.MaxRepeatRolls))
            Group(call, granted, group, gacha);
        return granted.Build(call.Now);
    }

    void Group(Call call, RewardBuilder granted, RewardDefinitionPayload.Rewards group, string? gacha)
    {
        foreach (var (id, line) in group.Items) Item(call, granted, id, Dice.Range(line.Min, line.Max, line.Multiple), line, gacha);
        foreach (var (id, line) in group.Currencies) Currency(call, granted, id, Dice.Range(line.Min, line.Max, line.Multiple));
        foreach (var (id, line) in group.Energies) Energy(call, granted, id, (int)Dice.Range(line.Min, line.Max, line.Multiple));
    }

    void Item(Call call, RewardBuilder granted, string id, long amount, RewardDefinitionPayload.Item line, string? gacha = null)
    {
        if (amount == 0) return;
        granted.Add(granted.Items, id, amount);
        var definition = items.Definition(id);
        if (definition.Stackable)
        {
            items.Add(call, id, amount);
            return;
        }
        for (var i = 0; i < amount; i++)
        {
            var item = Items.New(definition);
            foreach (var (name, range) in line.NumericProperties ?? new Dictionary<string, RewardDefinitionPayload.RewardRangeDouble>())
                item.Numbers[name] = Dice.Range(range.Min, range.Max, range.Multiple);
            if (definition.Category == ItemKinds.Equipment)
            {
                var rarity = equipment.Rarity(line);
                equipment.Roll(definition, item, gacha is null ? rarity : pity.Draw(call, gacha, rarity));
            }
            var instanceId = items.AddInstance(call, item);
            granted.Instances[instanceId] = items.Payload(call, instanceId, id);
        }
    }

    void Currency(Call call, RewardBuilder granted, string id, long amount)
    {
        if (amount == 0) return;
        wallet.Add(call, id, amount);
        granted.Add(granted.Currencies, id, amount);
    }

    void Energy(Call call, RewardBuilder granted, string id, int amount)
    {
        if (amount == 0) return;
        energies.Add(call, id, amount);
        granted.Add(granted.Energies, id, amount);
    }

    static long Amount(string text) => long.Parse(text, NumberStyles.None, CultureInfo.InvariantCulture);
}
