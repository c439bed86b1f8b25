using System.Collections.Generic;
using Tarnwick.Server.Inventory;

namespace Tarnwick.Economy.Items.Core;

/// <summary>All items of one kind, each made once. Whoever binds one adds a kind to <see cref="ItemRepository"/>.</summary>
public interface IItemRepository
{
    /// <summary>By the text of their ids.</summary>
    IReadOnlyDictionary<string, IItemEntity> Values { get; }

    /// <summary>Whether items of that record are of this kind.</summary>
    bool Holds(ItemRecord record);

    /// <summary>None when the item is unknown, which is logged.</summary>
    IItemEntity? Get(ItemId id);

    /// <summary>The same with what the server knows of it. An item that is there already stays as it is.</summary>
    IItemEntity? Get(ItemId id, InventoryItemPayload item);

    void Patch(IItemEntity entity, InventoryItemPayload item);
}
