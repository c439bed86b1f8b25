using System.Collections.Generic;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Economy.Misc;
using Tarnwick.Server.Inventory;

namespace Tarnwick.Utility.Repository;

/// <summary>How rare an item is: its definition says so, else the owned item, else it is common.</summary>
public sealed class RarityMapper(ILogger logger, AssetManager assetManager)
{
    private const string Property = "rarity";

    public Rarity? Map(InventoryItemPayload definition, InventoryItemPayload instance = default)
    {
        var id = definition.StringProperties?.GetValueOrDefault(Property) ?? instance.StringProperties?.GetValueOrDefault(Property) ?? Rarity.Common;
        if (assetManager.Database.TryGet<Rarity>(id, out var rarity)) return rarity;
        logger.Error($"Rarity {id} was not found in asset manager.");
        return null;
    }
}
