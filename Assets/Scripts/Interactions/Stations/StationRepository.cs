/*
 * Get creates an entity at the first request and returns the same one from then on. Nothing here
 * removes entities, which is how a job survives a change of level.
 */
using System.Collections.Generic;
using System.Linq;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Economy;
using Tarnwick.Workshops;

namespace Tarnwick.Interactions.Stations;

/// <summary>Keeps one entity for each station. The level's <see cref="StationWorkshopWatcher"/> hands the workshop's jobs to them.</summary>
public sealed class StationRepository(ILogger logger, AssetManager assetManager, ItemUpgradeRepository upgrades, WorkshopRecipeRepository recipes)
{
    private readonly Dictionary<string, StationEntity> _entities = [];

    public StationEntity? Get(StationId id, StationStrategyType strategy)
    {
        // The strategy counts only at the first request for an id, because a cached entity keeps
        // the recipes it was built with.
        if (_entities.TryGetValue(id, out var entity)) return entity;

        if (!assetManager.Database.TryGet<StationRecord>(id.RecordId, out var record))
        {
            logger.Error($"Station record {id.RecordId} was not found in asset database.");
            return null;
        }

        // Only a workshop reads its recipes from the record. The tool recipes come from the
        // upgrade repository.
        if (strategy == StationStrategyType.Workshop)
            return _entities[id] = new StationEntity(id, [.. recipes.Get(record.Recipes.Select(recipe => recipe.Id))]);

        return _entities[id] = new StationEntity(id, upgrades.GetToolUpgradeRecipes());
    }
}
