/*
 * Builds tool entities and passes the server's level and stats on to them. Create maps the base
 * stats and attaches the formula for damage to resource nodes, whose text comes from the server
 * config. Patch hands over new values, and the entity itself decides whether they amount to an
 * upgrade.
 */
using Corvane.Traits.Formulas;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Server.Inventory;
using Tarnwick.Utility.Extensions;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Economy.Items.Tools;

public sealed class ToolItemRepository(
    InventorySystem inventorySystem, AssetManager assetManager, RarityMapper rarityMapper, ItemSetMapper itemSetMapper, ModifierMapper modifierMapper,
    ILogger logger)
    : DefinedItemRepository<ToolItemRecord, ToolItemEntity>(inventorySystem, assetManager, rarityMapper, itemSetMapper, logger)
{
    /// <summary>
    /// Key of the formula in StatFormulas. Create reads it with the indexer, so the config must
    /// contain it.
    /// </summary>
    private const string DamageFormula = "tool-rss-damage";

    protected override string MissingRecord(string id) => $"Item record {id} not found in database.";

    protected override ToolItemEntity Create(ToolItemRecord record, InventoryItemPayload definition, ItemDescription about) =>
        new(about, record, definition, modifierMapper.MapBaseStats(definition.NumericProperties))
        {
            DamageFormula = new FormulaEntity(DamageFormula, Config.AdditionalProperties.StatFormulas[DamageFormula]),
        };

    /// <summary>
    /// The modifiers are replaced on each call, but the upgrade event is raised just when the level
    /// differs.
    /// </summary>
    protected override void Patch(ToolItemEntity entity, InventoryItemPayload item) =>
        entity.Patch(new ToolItemEntityPatchRequest((int)item.Number("level"), modifierMapper.Map(item.Stats)));
}
