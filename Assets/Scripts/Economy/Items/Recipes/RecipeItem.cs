/*
 * Supplies entities for recipes that appear as items, without any server definition. Get by id
 * creates an entity on first request and keeps it in _values, so later requests for that id return
 * the same object.
 */
using System;
using System.Collections.Generic;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Server.Inventory;

namespace Tarnwick.Economy.Items.Recipes;

public sealed class RecipeItemRecord : ItemRecord;

/// <summary>A blueprint in a reward. It has only an id, and it never enters the inventory.</summary>
public sealed class RecipeItemEntity(ItemId id) : ItemEntity(new ItemDescription(id, "", "", default));

public sealed class RecipeItemRepository : IItemRepository
{
    private readonly Dictionary<string, IItemEntity> _values = [];

    public IReadOnlyDictionary<string, IItemEntity> Values => _values;

    public bool Holds(ItemRecord record) => record is RecipeItemRecord;

    public IItemEntity Get(ItemId id)
    {
        if (!_values.TryGetValue(id, out var entity)) _values.Add(id, entity = new RecipeItemEntity(id) { Count = 1 });
        return entity;
    }

    /// <summary>
    /// A payload would mean an owned recipe, which must not occur, so this throws instead of
    /// creating one.
    /// </summary>
    public IItemEntity Get(ItemId id, InventoryItemPayload item) =>
        throw new InvalidOperationException($"Unexpected ItemRecord type: {nameof(RecipeItemRecord)}");

    public void Patch(IItemEntity entity, InventoryItemPayload item) { }
}
