/*
 * Turns vehicle records and the server's inventory payloads into VehicleItemEntity objects. Create
 * gives an entity what stays fixed, namely its rules, base stats and upgrade costs, while Patch
 * writes what changes: level, stars, power and stats.
 */
using System.Linq;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.ItemUpgrades;
using Tarnwick.Utility.Extensions;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Economy.Items.Vehicles;

public sealed class VehicleItemRepository(
    InventorySystem inventorySystem, ItemUpgradeSystem upgradeSystem, AssetManager assetManager, RarityMapper rarityMapper, ItemSetMapper itemSetMapper,
    ModifierMapper modifierMapper, ItemMapper itemMapper, BusinessUpgradeRequirementMapper businessMapper, ILogger logger)
    : DefinedItemRepository<VehicleItemRecord, VehicleItemEntity>(inventorySystem, assetManager, rarityMapper, itemSetMapper, logger)
{
    protected override string MissingRecord(string id) => $"Vehicle item record {id} was not found in asset manager.";

    protected override VehicleItemEntity Create(VehicleItemRecord record, InventoryItemPayload definition, ItemDescription about)
    {
        // The upgrade config must be present by now, since the rules and both kinds of cost come
        // from it.
        var rules = upgradeSystem.Config!.Vehicle;
        return new VehicleItemEntity(about, record, definition, modifierMapper.MapBaseStats(definition.NumericProperties), rules, businessMapper)
        {
            LevelUpgradeItems = itemMapper.Map(rules.LevelCost),
            StarLevelUpgrades = [.. rules.ShardCost.Select(cost => new ItemContainerWrapper(itemMapper.Map(cost)))],
        };
    }

    /// <summary>
    /// The casts drop fractions, so a level of 4.9 would count as 4. A new entity starts at level 1
    /// with 0 stars, so a first patch to level 5 already counts as an upgrade.
    /// </summary>
    protected override void Patch(VehicleItemEntity entity, InventoryItemPayload item) =>
        entity.Patch(new VehicleItemEntityPatchRequest((int)item.Number("level"), (int)item.Number("shards"), (int)item.Power, modifierMapper.Map(item.Stats)));
}
