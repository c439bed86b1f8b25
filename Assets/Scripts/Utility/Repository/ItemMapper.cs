using System;
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Server.Payloads;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Utility.Repository;

/// <summary>Amounts by item id, as the server writes them, into lines of items. A line of an unknown item has no item.</summary>
public sealed class ItemMapper(Lazy<ItemRepository> itemRepository)
{
    public ItemContainer[] Map(ResourcesPayload resources) => Map(resources.Values);

    public ItemContainer[] Map(IReadOnlyDictionary<string, long> amounts) =>
        [.. amounts.Select(line => new ItemContainer(itemRepository.Value.Get<IItemEntity>(new ItemId(line.Key)), line.Value.ToInt()))];
}
