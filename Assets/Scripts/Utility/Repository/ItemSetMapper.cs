using System.Collections.Generic;
using Tarnwick.Economy.Items.Core;

namespace Tarnwick.Utility.Repository;

/// <summary>Ids of item sets into the sets, without the unknown ones.</summary>
public sealed class ItemSetMapper(ItemSetRepository itemSetRepository)
{
    public IReadOnlyDictionary<string, ItemSetEntity> Map(IReadOnlyCollection<string>? ids)
    {
        var sets = new Dictionary<string, ItemSetEntity>(ids?.Count ?? 0);
        foreach (var id in ids ?? [])
            if (itemSetRepository.Get(id) is { } set) sets.Add(set.Id, set);
        return sets;
    }
}
