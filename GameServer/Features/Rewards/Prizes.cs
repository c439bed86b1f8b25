using System.Collections.Generic;
using System.Globalization;
using GameServer.Core;
using GameServer.Features.Economy;
using GameServer.Features.Inventory;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Payloads;

namespace GameServer.Features.Rewards;

/// <summary>One stack of a currency or an item, as a day of a calendar or a level of a pass holds it.</summary>
internal sealed class Prize
{
    public string Id { get; set; } = "";
    public int Amount { get; set; } = 1;

    /// <summary>Equipment needs a rarity. Its stars and attributes are rolled when it is granted.</summary>
    public string? Rarity { get; set; }

    public void Check(DataCheck check, string where)
    {
        var inventory = check.Data<InventoryData>().Config;
        var known = inventory.Items.TryGetValue(Id, out var item);
        check.That(known || check.Data<EconomyData>().Server.Currencies.Contains(Id), where, $"there is no item or currency \"{Id}\".");
        check.That(Amount > 0, where, "its amount must be above 0.");
        check.That(known && item.Category == ItemKinds.Equipment
            ? Amount == 1 && inventory.AdditionalProperties.BaseRarities.ContainsKey(Rarity ?? "")
            : Rarity is null, where, "equipment comes as one piece of a known rarity, and nothing else has a rarity.");
    }
}

/// <summary>Shows prizes to the client before they are won, and grants them.</summary>
internal sealed class Prizes(Rewards rewards, Items items) : IService
{
    public RewardPayload Describe(Prize prize)
    {
        var lines = new Dictionary<string, string> { [prize.Id] = prize.Amount.ToString(CultureInfo.InvariantCulture) };
        if (!items.Knows(prize.Id)) return RewardPayload.Empty with { Currencies = lines };
        if (prize.Rarity is null) return RewardPayload.Empty with { Items = lines };

        // Only an instance can tell its rarity, so the client gets a sample that nobody owns.
        var sample = items.Payload($"sample-{prize.Id}-{prize.Rarity}", new OwnedItem { Id = prize.Id, Texts = { ["rarity"] = prize.Rarity } });
        return RewardPayload.Empty with { Items = lines, ItemInstances = new Dictionary<string, IRewardInventoryItem?> { [sample.InstanceId] = sample } };
    }

    public void Grant(Call call, Prize prize)
    {
        if (prize.Rarity is null) rewards.Grant(call, Describe(prize));
        else rewards.GrantEquipment(call, prize.Id, prize.Rarity);
    }
}
