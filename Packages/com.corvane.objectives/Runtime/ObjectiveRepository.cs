/*
 * Makes objective entities on demand from authored records and keeps them under the objective id
 * alone. Get searches either the global objectives or one catalogue, and GetCurrentInCatalogue
 * calls it for each record of a catalogue. Subscribe to OnEntityCreated before the first Get,
 * since an entity is announced only once.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Corvane.Objectives;

/// <summary>The game uses <c>Tarnwick.Objectives.ObjectiveRepository</c> instead.</summary>
public sealed class ObjectiveRepository(
    IReadOnlyDictionary<string, ObjectiveRecord> globalObjectives,
    IReadOnlyDictionary<string, ObjectiveCatalogueRecord> catalogues) : IObjectiveRepository, IDisposable
{
    private readonly Dictionary<string, ObjectiveEntity> _entities = [];

    public event Action<IObjectiveEntity>? OnEntityCreated;

    public IObjectiveEntity Get(string id, string? catalogueId)
    {
        if (_entities.TryGetValue(id, out var known)) return known;
        var record = catalogueId is null
            ? globalObjectives.GetValueOrDefault(id)
            : catalogues.GetValueOrDefault(catalogueId)?.Records.FirstOrDefault(record => record.Id == id);
        if (record is null) throw new ArgumentException($"there is no objective {id} in {catalogueId ?? "no catalogue"}", nameof(id));

        var entity = new ObjectiveEntity(record, catalogueId);
        // Stored before it is announced, so that a listener that asks for this id gets this entity
        // and doesn't make a second one.
        _entities.Add(id, entity);
        OnEntityCreated?.Invoke(entity);
        return entity;
    }

    /// <summary>
    /// Throws for an unknown catalogue; returns null if it is empty or all of it is completed and
    /// claimed.
    /// </summary>
    public IObjectiveEntity? GetCurrentInCatalogue(string catalogueId)
    {
        // All of them, so that each is announced.
        var entities = catalogues[catalogueId].Records.Select(record => Get(record.Id, catalogueId)).ToArray();
        return entities.FirstOrDefault(entity => !entity.Completed || !entity.Claimed);
    }

    public void Dispose()
    {
        foreach (var entity in _entities.Values) entity.Dispose();
        OnEntityCreated = null;
    }
}
