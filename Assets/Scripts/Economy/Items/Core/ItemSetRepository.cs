/*
 * Joins two sources under one id: the server config gives a set's texts and bonuses, the asset
 * database its sprite. Get looks among the sets already made, then needs both sources, and stores
 * a set only once it is complete. Items that name the same set therefore share one object.
 */
using System.Collections.Generic;
using System.Linq;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Server.Inventory;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Economy.Items.Core;

/// <summary>All item sets, each made once.</summary>
public sealed class ItemSetRepository(InventorySystem inventorySystem, AssetManager assetManager, ModifierMapper modifierMapper, ILogger logger)
{
    private readonly Dictionary<string, ItemSetEntity> _sets = [];

    /// <summary>None when server or content don't know the set, which is logged.</summary>
    public ItemSetEntity? Get(string id)
    {
        if (_sets.TryGetValue(id, out var known)) return known;
        // A config that is not there yet is treated like an unknown id. The failure is not stored,
        // so a later call tries again.
        if (inventorySystem.Config is not { } config || !config.Sets.TryGetValue(id, out var definition))
        {
            logger.Error($"Equipment set definition {id} was not found in server config");
            return null;
        }
        if (!assetManager.Database.TryGet<ItemSetRecord>(id, out var record))
        {
            logger.Error($"Equipment set record {id} was not found in database");
            return null;
        }
        // The key of a config bonus is the number of pieces, so an entry under 2 applies from two
        // worn pieces.
        var made = new ItemSetEntity
        {
            Id = id,
            Name = definition.Name,
            Description = definition.Description,
            Sprite = record.Sprite,
            Bonuses = [.. definition.Bonuses.Select(bonus => new ItemSetEntity.Bonus(bonus.Key, modifierMapper.Map(bonus.Value)))],
        };
        _sets.Add(id, made);
        return made;
    }
}
