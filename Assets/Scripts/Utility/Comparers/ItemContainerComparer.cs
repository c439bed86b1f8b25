/*
 * Lets collections and queries match item lines by content instead of by reference.
 */
using System.Collections.Generic;
using Tarnwick.Economy.Items.Core;

namespace Tarnwick.Utility.Comparers;

/// <summary>Lines are equal when item id and amount are.</summary>
public sealed class ItemContainerComparer : IEqualityComparer<ItemContainer>
{
    public bool Equals(ItemContainer? x, ItemContainer? y) =>
        x is not null && y is not null && x.ItemId == y.ItemId && x.Amount == y.Amount;

    /// <summary>
    /// Hashes the two values that Equals compares; a line without an item id hashes to its amount
    /// alone.
    /// </summary>
    public int GetHashCode(ItemContainer obj) => (obj.ItemId?.GetHashCode() ?? 0) ^ obj.Amount;
}
