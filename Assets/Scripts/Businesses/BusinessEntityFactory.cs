/*
 * Joins two sources by record id: the server's definition gives texts, stats, costs and formulas,
 * and the asset database gives the sprites. Both Create methods start with TryFind and stop with
 * null when either half is missing. The entities come out without player state; BusinessRepository
 * adds that afterwards.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using Corvane.Tickwell.Timers;
using Corvane.Traits.Formulas;
using Tarnwick.AssetManagement;
using Tarnwick.Businesses.Components;
using Tarnwick.Businesses.Safe;
using Tarnwick.Core;
using Tarnwick.Server.Businesses.Payloads.Definitions;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Businesses;

/// <summary>Builds businesses and components from the server's definitions and the authored records. It logs what is missing and returns null.</summary>
public sealed class BusinessEntityFactory(ILogger logger, AssetManager assetManager, ModifierMapper modifierMapper, ItemMapper itemMapper)
{
    public BusinessEntity? Create(BusinessId id, BusinessConfig config)
    {
        if (!TryFind("Business", id.RecordId, config.Businesses, out var definition, out BusinessRecord? record)) return null;
        var stats = new BusinessStats(modifierMapper.Map(definition.Stats));
        var formulas = Parse(config.Properties.Formulas.Business);
        // The safe gets a parameter table of its own over the same parsed formulas. Set writes
        // into that table, so business_rate stays out of the business's own formulas.
        var safeFormulas = new BusinessFormulas(formulas, stats.Base);
        // A kind without a listed rate gets 0.
        safeFormulas.Set("business_rate", config.AdditionalProperties.BusinessRates.GetValueOrDefault(id.RecordId));
        // The suffix keeps this timer apart from the upgrade timer, whose id is the bare instance
        // id: "x_Safe" beside "x".
        var safe = new BusinessSafe(itemMapper.Map(definition.Yield), safeFormulas, stats, config.AdditionalProperties.IncomeRates,
            new Timer(new TimerId(id.InstanceId + "_Safe"), default, default));
        return new BusinessEntity(id, Array.ConvertAll(definition.Levels, Map), stats, new BusinessFormulas(formulas, stats.Base), safe)
        {
            Title = definition.Title,
            Description = definition.Description ?? "",
            Sprite = record.Sprite,
        };
    }

    public BusinessComponentEntity? Create(BusinessComponentId id, BusinessEntity business, BusinessConfig config)
    {
        if (!TryFind("Business Component", id.RecordId, config.Components, out var definition, out BusinessComponentRecord? record)) return null;
        // Stats of 0 or less are dropped, so they get no "bs-" parameter and StatsAt returns no
        // entry for them.
        var baseStats = definition.Stats.ToEnumerable().Where(stat => stat.Value > 0).ToDictionary();
        // MaxLevel is the limit at the highest business level, while
        // BusinessEntity.ComponentMaxLevel is the limit at the present one. With 5 business levels
        // it is 10, and a business at level 3 allows 6.
        return new BusinessComponentEntity(id, business, baseStats, new BusinessFormulas(Parse(config.Properties.Formulas.Component), baseStats))
        {
            Title = definition.Title,
            Description = definition.Description ?? "",
            Required = definition.Required,
            BaseUpgradeCost = itemMapper.Map(definition.UpgradeCost),
            MaxLevel = 2 * config.MaxBusinessLevel,
            VisualsPerUpgrade = record.SpritesPerUpgrade,
        };
    }

    /// <summary>
    /// The order of the levels must be kept, because BusinessEntity finds them by index: entry 0
    /// leads to level 1. Missing unlocks become an empty array, so that code can walk them without
    /// a null check.
    /// </summary>
    private BusinessUpgradeDefinition Map(BusinessDefinition.LevelPayload level) => new((int)level.Duration, itemMapper.Map(level.Cost),
        Array.ConvertAll(level.Unlocks ?? [], unlock => new BusinessUpgradeDefinition.ComponentUnlock(unlock.Id, unlock.Level)));

    private static Dictionary<string, FormulaEntity> Parse(Dictionary<string, string> texts) =>
        texts.ToDictionary(text => text.Key, text => new FormulaEntity(text.Key, text.Value));

    /// <summary>
    /// The record is the sign of success, since it is looked up only after the definition was
    /// found. A missing definition therefore logs one error, not two, and the definition may be
    /// used only when this returns true.
    /// </summary>
    private bool TryFind<TDefinition, TRecord>(
        string kind, string id, Dictionary<string, TDefinition> definitions, out TDefinition definition, [NotNullWhen(true)] out TRecord? record)
        where TDefinition : struct where TRecord : class, IIdentifiable
    {
        record = null;
        if (!definitions.TryGetValue(id, out definition)) logger.Error($"{kind} {id} definition was not found in server codex. It belongs in businesses.json.");
        else if (!assetManager.Database.TryGet(id, out record)) logger.Error($"{kind} {id} record was not found in asset database.");
        return record is not null;
    }
}
