/*
 * Caches one PawnEntity for each id and builds it on the first request from the record in the
 * asset database. An entity with the player's record is also given the worn items, which are
 * looked up in the inventory and then in the item repository. Initialize ties the cache to level
 * loads, which empty it, and Dispose unties it.
 */
using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Levels;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Server.Equipments;
using Tarnwick.Server.Inventory;

namespace Tarnwick.Pawns;

/// <summary>Makes the entities of pawns and remembers them until the next level. A pawn keeps the one that it was made with.</summary>
public sealed class PawnRepository(
    ILogger logger, AssetManager assetManager, ItemRepository itemRepository, LevelManager levelManager, InventorySystem inventorySystem,
    EquipmentSystem equipmentSystem) : IInitialize, IDisposable
{
    private readonly Dictionary<string, PawnEntity> _entities = [];

    public void Initialize() => levelManager.OnLoad += OnLevelLoad;

    public void Dispose() => levelManager.OnLoad -= OnLevelLoad;

    /// <summary>None for an unknown record, which is logged.</summary>
    public PawnEntity? Get(PawnId id)
    {
        if (_entities.TryGetValue(id, out var entity)) return entity;
        if (!assetManager.Database.TryGet<PawnRecord>(id.RecordId, out var record))
        {
            // The failure isn't cached, so each further request for this id searches and logs
            // again.
            logger.Error($"Pawn record {id.RecordId} was not found in asset database.");
            return null;
        }
        entity = new PawnEntity(id, record, logger);
        // The worn items are read only when the entity is built. A cached entity is returned above
        // without this step.
        if (record == assetManager.References.PlayerRecord && equipmentSystem.Equipment is { } worn)
            foreach (var (slot, instanceId) in worn) Equip(entity, (PawnEquipmentSlot)slot, instanceId);
        _entities.Add(id, entity);
        return entity;
    }

    private void Equip(PawnEntity entity, PawnEquipmentSlot slot, string instanceId)
    {
        // The slot was cast from the equipment system's value. One that matches no named slot is
        // skipped without a log.
        if (!Enum.IsDefined(slot)) return;
        // A missing inventory and a missing item are both logged, but an item that yields no
        // equipment is passed over silently.
        if (inventorySystem.Items is not { } items || !items.TryGetValue(instanceId, out var item))
            logger.Error($"Missing item with instanceId: {instanceId}");
        else if (itemRepository.Get<IEquipmentEntity>(new ItemId(item.Id, instanceId)) is { } equipment)
            entity.Equipment.Add(slot, equipment);
    }

    private void OnLevelLoad(LoadLevelEventArgs args) => _entities.Clear();
}
