/*
 * Turns fixed rewards, resources and random definitions into a Haul, then books it to the player's
 * items, wallet and energies. The public Grant overloads and Roll all end in the Grant that takes
 * a Haul, which also builds the reply. Draw stops before that step, so a caller can hold a haul
 * and grant it later. Item decides for both fixed and drawn lines whether something stacks or
 * becomes separate pieces.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Economy;
using GameServer.Features.Inventory;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Payloads;

namespace GameServer.Features.Rewards;

/// <summary>Gives rewards: fixed ones, and ones that are drawn.</summary>
internal sealed class Rewards(Wallet wallet, Energies energies, Items items, EquipmentRolls equipment, Pity pity) : IService
{
    /// <summary>Gives exactly what the record says and tells what became of it.</summary>
    public RewardPayload Grant(Call call, RewardPayload reward) => Grant(call, [reward]);

    /// <summary>Gives several rewards and tells them as one.</summary>
    public RewardPayload Grant(Call call, IEnumerable<RewardPayload> rewards)
    {
        var haul = new Haul();
        foreach (var reward in rewards)
        {
            // The default line has no properties, so equipment given this way takes its rarity
            // from the general weights.
            foreach (var (id, amount) in reward.Items) Item(call, haul, id, Amount(amount), default);
            foreach (var (id, amount) in reward.Currencies) Haul.Add(haul.Currencies, id, Amount(amount));
            foreach (var (id, amount) in reward.Energies) Haul.Add(haul.Energies, id, amount);
        }
        return Grant(call, haul);
    }

    public RewardPayload Grant(Call call, ResourcesPayload resources)
    {
        var haul = new Haul();
        foreach (var (id, amount) in resources.Items ?? []) Item(call, haul, id, amount, default);
        foreach (var (id, amount) in resources.Currencies ?? []) Haul.Add(haul.Currencies, id, amount);
        return Grant(call, haul);
    }

    /// <summary>
    /// Pieces are added under the ids they got when drawn, so the reply names the same instances
    /// that the player now owns.
    /// </summary>
    public RewardPayload Grant(Call call, Haul haul)
    {
        foreach (var (id, amount) in haul.Items) items.Add(call, id, amount);
        foreach (var (instanceId, piece) in haul.Pieces) items.AddInstance(call, piece, instanceId);
        foreach (var (id, amount) in haul.Currencies) wallet.Add(call, id, amount);
        foreach (var (id, amount) in haul.Energies) energies.Add(call, id, (int)amount);
        return Describe(call, haul);
    }

    /// <summary>
    /// The rarity is fixed by the caller, so neither the rarity weights nor the pity counters take
    /// part; only stars and attributes are random.
    /// </summary>
    public void GrantEquipment(Call call, string id, string rarity)
    {
        var definition = items.Definition(id);
        var item = Items.New(definition);
        equipment.Roll(definition, item, rarity);
        items.AddInstance(call, item);
    }

    /// <summary>Draws from a definition and gives the result. With a gacha, each piece of equipment counts towards its guarantee.</summary>
    public RewardPayload Roll(Call call, RewardDefinitionPayload definition, string? gacha = null) => Grant(call, Draw(call, definition, gacha));

    /// <summary>Draws from a definition without giving anything yet.</summary>
    public Haul Draw(Call call, RewardDefinitionPayload definition, string? gacha = null)
    {
        // Nothing reaches the inventory here, but with a gacha the player's pity counters move at
        // once, even if the haul is never granted. The guaranteed group comes first, so its
        // equipment counts before that of the weighted groups.
        var haul = new Haul();
        Group(call, haul, definition.Guaranteed, gacha);
        foreach (var group in Dice.Draw(definition.Weighted ?? [], g => g.Weight, definition.MaxRolls, definition.MaxRepeatRolls))
            Group(call, haul, group, gacha);
        return haul;
    }

    public RewardPayload Describe(Call call, Haul haul)
    {
        // The copy keeps the haul itself unchanged while pieces are counted in. Two pieces of one
        // item show up as an amount of 2 under its id and as two entries in ItemInstances.
        var counts = new Dictionary<string, long>(haul.Items);
        foreach (var piece in haul.Pieces.Values) Haul.Add(counts, piece.Id, 1);
        return RewardPayload.Empty with
        {
            Items = Texts(counts),
            Currencies = Texts(haul.Currencies),
            Energies = haul.Energies.ToDictionary(e => e.Key, e => (int)e.Value),
            GrantTimeSec = call.Now,
            ItemInstances = haul.Pieces.ToDictionary(piece => piece.Key, IRewardInventoryItem? (piece) => items.Payload(piece.Key, piece.Value)),
        };
    }

    private void Group(Call call, Haul haul, RewardDefinitionPayload.Rewards group, string? gacha)
    {
        foreach (var (id, line) in group.Items) Item(call, haul, id, Dice.Range(line.Min, line.Max, line.Multiple), line, gacha);
        foreach (var (id, line) in group.Currencies) Haul.Add(haul.Currencies, id, Dice.Range(line.Min, line.Max, line.Multiple));
        foreach (var (id, line) in group.Energies) Haul.Add(haul.Energies, id, Dice.Range(line.Min, line.Max, line.Multiple));
    }

    /// <summary>
    /// Stackable items only add to a total. Others become one OwnedItem per unit, each with its own
    /// rolls, so an amount of 3 makes three different pieces and 0 makes none.
    /// </summary>
    private void Item(Call call, Haul haul, string id, long amount, RewardDefinitionPayload.Item line, string? gacha = null)
    {
        var definition = items.Definition(id);
        if (definition.Stackable)
        {
            Haul.Add(haul.Items, id, amount);
            return;
        }
        for (var i = 0; i < amount; i++)
        {
            var item = Items.New(definition);
            // These numbers must be set before the equipment roll, which keeps an experience found
            // here but replaces the stars.
            foreach (var (name, range) in line.NumericProperties ?? new Dictionary<string, RewardDefinitionPayload.RewardRangeDouble>())
                item.Numbers[name] = Dice.Range(range.Min, range.Max, range.Multiple);
            if (definition.Category == ItemKinds.Equipment)
            {
                var rarity = equipment.Rarity(line);
                // Pity gets the rolled rarity and returns it, or a guaranteed one that is due; it
                // counts once per piece, not once per draw.
                equipment.Roll(definition, item, gacha is null ? rarity : pity.Draw(call, gacha, rarity));
            }
            haul.Pieces.Add(Items.NewInstanceId(), item);
        }
    }

    /// <summary>
    /// Anything but plain digits throws, signs and separators included.
    /// </summary>
    private static long Amount(string text) => long.Parse(text, NumberStyles.None, CultureInfo.InvariantCulture);

    private static Dictionary<string, string> Texts(Dictionary<string, long> amounts) =>
        amounts.ToDictionary(a => a.Key, a => a.Value.ToString(CultureInfo.InvariantCulture));
}
