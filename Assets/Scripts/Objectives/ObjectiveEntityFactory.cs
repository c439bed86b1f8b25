/*
 * Joins the client's record, which gives icon and district, with the server's definition, which
 * gives the rest. The new entity starts at zero progress, and the repository then patches in the
 * player's saved state.
 */
using System;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Server.Objectives;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Objectives;

public sealed class ObjectiveEntityFactory(ObjectiveSystem system, ILogger logger, AssetManager assetManager, RewardMapper rewardMapper)
{
    private readonly ObjectiveConfig _config = system.Config;

    /// <summary>Returns null when the objective has no record.</summary>
    public ObjectiveEntity? Create(string id, string catalogueId, string collectionId)
    {
        // A missing record is logged and yields null, so callers must expect an objective without
        // an entity.
        if (!assetManager.Database.TryGet<ObjectiveRecord>(id, out var record))
        {
            logger.Error($"Objective record with ID '{id}' not found in any catalogue records.");
            return null;
        }
        // Unknown collection or catalogue ids throw here. An id absent from the catalogue gives
        // index -1, and the next line throws.
        var definitions = _config.Collections[collectionId][catalogueId].Objectives;
        // The position counts from 0 within this catalogue, so its third objective gets 2.
        var index = Array.FindIndex(definitions, candidate => candidate.Id == id);
        var definition = definitions[index];
        return new ObjectiveEntity(record.Icon, definition.MaxProgress)
        {
            Collection = collectionId,
            Catalogue = catalogueId,
            Id = id,
            IndexInCatalogue = index,
            Type = definition.Type,
            Requirements = definition.Requirements,
            Reward = rewardMapper.Map(definition.Reward),
            Title = definition.Name,
            IconDescription = definition.Description,
            District = record.District,
        };
    }
}
