using System.Collections.Generic;
using Tarnwick.Economy.Items.Core;

namespace Utility.Extensions;

public static class ItemContainerExt
{
    /// <summary>Whether a line holds the plain item of that record. Owned instances don't count.</summary>
    public static bool Contains(this IEnumerable<ItemContainer> items, ItemId itemId)
    {
        foreach (var container in items)
            if (container.Item?.Id.Value == itemId.RecordId) return true;
        return false;
    }
}
