using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Resources;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Energies;
using Tarnwick.Server.Inventory;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Utility.Repository;

/// <summary>
/// A granted reward into the lines that screens show: each owned instance and each other piece by itself; resources,
/// currencies and energies as one line. What belongs to one id stands together.
/// </summary>
public sealed class RewardMapper(Lazy<ItemRepository> itemRepository, EnergyRepository energyRepository)
{
    /// <summary>More than so many pieces of one item share a line.</summary>
    private const int MostPieces = 1000;

    public Reward Map(IBackendReward reward)
    {
        var groups = new OrderedDictionary<string, List<ItemContainer>>();
        foreach (var granted in reward.ItemInstances?.Values ?? [])
        {
            if (granted is null) continue;
            var instance = granted is InventoryItemPayload payload ? payload : InventoryItemPayload.Create(granted);
            var item = itemRepository.Value.Get<IItemEntity>(instance);
            // The amount among the items covers it.
            if (item is not ResourceItemEntity) Group(instance.Id).Add(new ItemContainer(item, instance.Count.ToInt()));
        }
        foreach (var (id, text) in reward.Items ?? Empty<string>())
        {
            var group = Group(id);
            var missing = Amount(text) - group.Sum(line => (long)line.Amount);
            if (missing <= 0) continue;
            var item = Item(id);
            if (item is ResourceItemEntity || missing > MostPieces) group.Add(new ItemContainer(item, missing.ToInt()));
            else group.AddRange(Enumerable.Repeat(new ItemContainer(item, 1), missing.ToInt()));
        }
        foreach (var (id, text) in reward.Currencies ?? Empty<string>()) Group(id).Add(new ItemContainer(Item(id), Amount(text).ToInt()));
        foreach (var (id, amount) in reward.Energies ?? Empty<int>()) Group(id).Add(new ItemContainer(energyRepository.Get(id), amount));
        return new Reward([.. groups.Values.SelectMany(lines => lines)]);

        List<ItemContainer> Group(string id)
        {
            if (!groups.TryGetValue(id, out var lines)) groups.Add(id, lines = []);
            return lines;
        }
    }

    private static long Amount(string text) => long.Parse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);

    private static IReadOnlyDictionary<string, T> Empty<T>() => new Dictionary<string, T>();

    private IItemEntity? Item(string id) => itemRepository.Value.Get<IItemEntity>(new ItemId(id));
}
