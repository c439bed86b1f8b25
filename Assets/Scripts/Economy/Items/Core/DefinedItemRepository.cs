using System.Collections.Generic;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Inventory.Payloads;
using Tarnwick.Utility.Extensions;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Economy.Items.Core;

/// <summary>Base for the kinds that the server defines: an item is made from its definition there and its record here.</summary>
public abstract class DefinedItemRepository<TRecord, TEntity>(
    InventorySystem inventorySystem, AssetManager assetManager, RarityMapper rarityMapper, ItemSetMapper itemSetMapper, ILogger logger) : IItemRepository
    where TRecord : ItemRecord
    where TEntity : class, IItemEntity
{
    private readonly Dictionary<string, IItemEntity> _values = [];

    public IReadOnlyDictionary<string, IItemEntity> Values => _values;

    public bool Holds(ItemRecord record) => record is TRecord;

    /// <summary>What stacks is owned under the id of its record.</summary>
    public IItemEntity? Get(ItemId id) =>
        Get(id, inventorySystem.Items?.GetValueOrDefault(string.IsNullOrEmpty(id.InstanceId) ? id.RecordId : id.InstanceId) ?? default);

    public IItemEntity? Get(ItemId id, InventoryItemPayload item)
    {
        if (_values.TryGetValue(id, out var known)) return known;
        if (inventorySystem.Config is not { } config || !config.Items.TryGetValue(id.RecordId, out var definition))
        {
            logger.Error($"Item definition {id.RecordId} was not found in server.");
            return null;
        }
        if (!assetManager.Database.TryGet<TRecord>(id.RecordId, out var record))
        {
            logger.Error(MissingRecord(id.RecordId));
            return null;
        }
        var entity = Create(record, definition, new ItemDescription(id, definition.Name, definition.Description, record.Sprite)
        {
            MaxStack = (int)definition.MaxCount,
            Weight = (int)definition.Number("weight"),
            Rarity = rarityMapper.Map(definition, item),
            Sets = itemSetMapper.Map(definition.ItemSets),
        });
        if (entity is null) return null;
        if (item != default) Patch(entity, item);
        _values.Add(id, entity);
        return entity;
    }

    public void Patch(IItemEntity entity, InventoryItemPayload item) => Patch((TEntity)entity, item);

    /// <summary>The error that is logged when the record is missing.</summary>
    protected abstract string MissingRecord(string id);

    protected InventoryConfig Config => inventorySystem.Config!;

    protected AssetManagerDatabase Database => assetManager.Database;

    protected ILogger Logger => logger;

    /// <summary>Returns null, and logs why, when something else that the item needs is missing.</summary>
    protected abstract TEntity? Create(TRecord record, InventoryItemPayload definition, ItemDescription about);

    protected virtual void Patch(TEntity entity, InventoryItemPayload item) => entity.Count = item.Count;
}
