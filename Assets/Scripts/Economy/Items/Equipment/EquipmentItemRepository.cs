/*
 * Builds gear entities from the authored record and the server's definition, and later writes
 * server state into them. Create fills the fixed part, such as base stats, level limits and
 * formula parameters, then calls Patch with an empty payload so that a new piece starts with
 * stats. Patch writes the changing part: experience, stars, power, stats and attributes. Both the
 * upgrade system's Config and the inherited Config are read in Create, so they must be loaded
 * before it runs.
 */
using System.Collections.Generic;
using Corvane.Traits.Formulas;
using Corvane.Traits.Modifiers;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Misc;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.ItemUpgrades;
using Tarnwick.Utility.Extensions;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Economy.Items.Equipment;

public sealed class EquipmentItemRepository(
    InventorySystem inventorySystem, ItemUpgradeSystem upgradeSystem, AssetManager assetManager, RarityMapper rarityMapper, ItemSetMapper itemSetMapper,
    ModifierMapper modifierMapper, ILogger logger)
    : DefinedItemRepository<EquipmentItemRecord, EquipmentItemEntity>(inventorySystem, assetManager, rarityMapper, itemSetMapper, logger)
{
    // A player owns hundreds of pieces, which share a few formulas.
    private Dictionary<string, FormulaEntity>? _formulas;

    protected override string MissingRecord(string id) => $"Equipment item record {id} was not found in asset database.";

    protected override EquipmentItemEntity Create(EquipmentItemRecord record, InventoryItemPayload definition, ItemDescription about)
    {
        // A piece without a rarity counts as Common. The upgrade rules must list the rarity, while
        // a missing base-rarities entry just gives 0.
        var rarity = about.Rarity?.Id ?? Rarity.Common;
        var rules = upgradeSystem.Config!.Equipment;
        var baseStats = modifierMapper.MapBaseStats(definition.NumericProperties);
        var parameters = new Dictionary<string, float> { ["level"] = 0,
            ["base-rarities"] = Config.AdditionalProperties.BaseRarities.GetValueOrDefault(rarity) };
        // The prefix keeps base stats apart from the other parameters: a stat "level" becomes
        // "bs-level" and leaves "level" alone.
        foreach (var (id, stat) in baseStats) parameters["bs-" + id] = stat.Value.Value;
        var piece = new EquipmentItemEntity(about, record, definition, baseStats)
        {
            MaxLevel = rules.Rarities[rarity].MaxLevel,
            BaseExperience = rules.Rarities[rarity].BaseExperience,
            RequiredExperience = rules.ExperienceRequirementPerLevel,
            BurningSavedExperienceMultiplier = rules.SavedExperienceAfterBurn,
            StatFormulas = _formulas ??= ParseFormulas(),
            FormulaParameters = parameters,
        };
        // Comes after the initializer because the empty payload can make Patch ask the piece for
        // its stats, and by then its formulas and parameters are set.
        Patch(piece, InventoryItemPayload.Empty);
        return piece;
    }

    /// <summary>Without stats, as for a piece that nobody owns yet, it gets those that the server would grant.</summary>
    protected override void Patch(EquipmentItemEntity entity, InventoryItemPayload item)
    {
        var experience = (int)item.Number("experience");
        var (power, stats) = ((int)item.Power, (IReadOnlyDictionary<string, StatModifier>)modifierMapper.Map(item.Stats));
        if (stats.Count == 0)
        {
            // Integer division makes levels start at 1: zero experience gives level 1, and exactly
            // EXPERIENCE_PER_LEVEL gives level 2.
            stats = entity.GetStats(experience / EquipmentItemEntity.EXPERIENCE_PER_LEVEL + 1);
            power = (int)(stats.GetValueOrDefault("power")?.Value.Value ?? 0);
        }
        entity.Patch(new EquipmentItemEntityPatchRequest(experience, (int)item.Number("stars"), power, stats, modifierMapper.Map(item.Attributes)));
    }

    private Dictionary<string, FormulaEntity> ParseFormulas()
    {
        var formulas = new Dictionary<string, FormulaEntity>();
        foreach (var (id, text) in Config.AdditionalProperties.StatFormulas) formulas[id] = new FormulaEntity(id, text);
        return formulas;
    }
}
