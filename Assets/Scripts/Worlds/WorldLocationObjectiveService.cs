/*
 * Looks up objectives in the objective service by two keys, the level's id and either a district
 * id or a catalogue name. A missing catalogue objective is logged and returned as null, so the
 * popup must cope without one.
 */
using System;
using Tarnwick.Core;
using Tarnwick.Objectives;
using Tarnwick.Worlds.Locations;
using Tarnwick.Worlds.Locations.Heists;
using Tarnwick.Worlds.Locations.Riots;

namespace Tarnwick.Worlds;

/// <summary>Picks the objectives that the start popup shows for a location.</summary>
public sealed class WorldLocationObjectiveService(ObjectiveService objectives, ILogger logger)
{
    /// <summary>A level may have an objective for one district. That comes before the level's usual one.</summary>
    public ObjectiveEntity? GetPrimary(ILocationEntity location)
    {
        if (location.LevelRecord is { } level && objectives.TryGetCurrent(level.Id, location.Id.DistrictId, out var objective)) return objective;
        // The catalogue is chosen before Find runs, so a location of another type throws here
        // unless a district objective was found above.
        return Find("Primary", location, location switch
        {
            HeistLocationEntity => ObjectiveCatalogues.HEIST,
            RiotLocationEntity => ObjectiveCatalogues.RIOT,
            _ => throw new NotImplementedException($"A {location.GetType().Name} has no primary objective."),
        });
    }

    /// <summary>
    /// Riots have no secondary objective, so null is normal for them and nothing is logged.
    /// </summary>
    public ObjectiveEntity? GetSecondary(ILocationEntity location) =>
        location is RiotLocationEntity ? null : Find("Secondary", location, ObjectiveCatalogues.CHEST);

    private ObjectiveEntity? Find(string rank, ILocationEntity location, string catalogue)
    {
        // The location must have a level record here.
        var collection = location.LevelRecord!.Id;
        if (objectives.TryGetCurrent(collection, catalogue, out var objective)) return objective;
        logger.Error($"{rank} objective not found in {collection} catalogue: {catalogue}");
        return null;
    }
}
