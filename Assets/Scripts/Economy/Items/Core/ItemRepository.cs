using System;
using System.Collections.Generic;
using System.Linq;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Economy.Misc;
using Tarnwick.Server.Inventory;

namespace Tarnwick.Economy.Items.Core;

/// <summary>The one way to the items: finds the kind by the item's record and asks its repository.</summary>
public sealed class ItemRepository(ILogger logger, AssetManager assetManager, IItemRepository[] kinds)
{
    /// <summary>None when the item is unknown, which is logged. An item that is no <typeparamref name="T"/> is an error.</summary>
    public T? Get<T>(ItemId id) where T : class, IItemEntity => (T?)Find(id, kind => kind.Get(id));

    /// <summary>An owned item, with what the server says of it.</summary>
    public T? Get<T>(InventoryItemPayload item) where T : class, IItemEntity
    {
        var id = new ItemId(item.Id, item.InstanceId);
        return (T?)Find(id, kind => kind.Get(id, item));
    }

    /// <summary>An item as the player would get it in that rarity. Nobody owns the sample.</summary>
    public IItemEntity? GetSample(IItemEntity item, Rarity rarity) => Get<IItemEntity>(InventoryItemPayload.Empty with
    {
        Id = item.Id.RecordId,
        InstanceId = $"sample-{item.Id.RecordId}-{rarity.Id}",
        StringProperties = new Dictionary<string, string> { ["rarity"] = rarity.Id },
    });

    public void Patch(IItemEntity entity, InventoryItemPayload item)
    {
        if (Array.Find(kinds, kind => kind.Values.ContainsKey(entity.Id)) is { } owner) owner.Patch(entity, item);
        else logger.Error($"Item repository for {entity.Id} not found.");
    }

    /// <summary>Every item that has a record of that class.</summary>
    public IItemEntity?[] GetAll<T>() where T : ItemRecord =>
        assetManager.Database.TryGet<T>(out var records) ? [.. records.Select(record => Get<IItemEntity>(new ItemId(record.Id)))] : [];

    private IItemEntity? Find(ItemId id, Func<IItemRepository, IItemEntity?> make)
    {
        foreach (var kind in kinds)
            if (kind.Values.TryGetValue(id, out var known)) return known;
        if (!assetManager.Database.TryGet<ItemRecord>(id.RecordId, out var record))
        {
            logger.Error($"Item record {id.RecordId} not found in database.");
            return null;
        }
        var owner = Array.Find(kinds, kind => kind.Holds(record))
            ?? throw new InvalidOperationException($"Unexpected ItemRecord type: {record.GetType().Name}");
        return make(owner);
    }
}
