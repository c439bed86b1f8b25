/*
 * Defines gatherable resources and builds their entities. The record's hit sound is handed to the
 * entity at creation, so code that holds the entity can play it without looking up the record.
 */
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Server.Inventory;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Economy.Items.Resources;

/// <summary>Something to gather and to build with.</summary>
public sealed class ResourceItemRecord : ItemRecord
{
    /// <summary>Played when a node of it is hit.</summary>
    [Authored] public string Sound { get; private set; } = "Wood";
}

public sealed class ResourceItemEntity(ItemDescription about, string sound) : ItemEntity(about)
{
    public string Sound => sound;
}

public sealed class ResourceItemRepository(
    InventorySystem inventorySystem, AssetManager assetManager, RarityMapper rarityMapper, ItemSetMapper itemSetMapper, ILogger logger)
    : DefinedItemRepository<ResourceItemRecord, ResourceItemEntity>(inventorySystem, assetManager, rarityMapper, itemSetMapper, logger)
{
    protected override string MissingRecord(string id) => $"Resource item record {id} was not found in asset database.";

    /// <summary>
    /// The definition is not read here: apart from the description, a resource needs nothing but
    /// its sound. Per-item state is left to the base class, as Patch is not overridden.
    /// </summary>
    protected override ResourceItemEntity Create(ResourceItemRecord record, InventoryItemPayload definition, ItemDescription about) => new(about, record.Sound);
}
