using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using Corvane.Utility;
using Tarnwick.Server.Objectives;

namespace Tarnwick.Objectives;

/// <summary>Holds one entity for each objective. An entity takes the server's state when it is created, and ignores later lists.</summary>
public sealed class ObjectiveRepository(ObjectiveEntityFactory factory, ObjectiveSystem system) : IDisposable
{
    private readonly Dictionary<string, ObjectiveEntity> _entities = [];

    private readonly Dictionary<string, Mapping> _mappedObjectives = (
        from collection in system.Config.Collections
        from catalogue in collection.Value
        from objective in catalogue.Value.Objectives
        select (objective.Id, new Mapping(collection.Key, catalogue.Key))).ToDictionary();

    /// <summary>Returns null when the objective has no record, and throws when the server doesn't know it.</summary>
    public ObjectiveEntity? Get(string id)
    {
        if (_entities.TryGetValue(id, out var cached)) return cached;
        var place = _mappedObjectives[id];
        if (factory.Create(id, place.CatalogueId, place.CollectionId) is not { } entity) return null;
        if (system.Objectives.TryGetValue(id, out var state))
            entity.Patch(new ObjectivePatchRequest(state.Progress, ToTime(state.CompletedAt), ToTime(state.ClaimedAt)));
        return _entities[id] = entity;
    }

    /// <summary>Finds the first objective of a catalogue that isn't claimed. A repeatable catalogue starts over after its last claim.</summary>
    public bool TryGetCurrent(string collectionId, string catalogueId, [NotNullWhen(true)] out ObjectiveEntity? current)
    {
        current = null;
        if (system.Config.Collections.GetValueOrDefault(collectionId)?.GetValueOrDefault(catalogueId) is not { } catalogue) return false;
        if (catalogue.Repeatable) current = CurrentOfRound([.. catalogue.Objectives.Select(objective => Get(objective.Id)).OfType<ObjectiveEntity>()]);
        else if (catalogue.Objectives.FirstOrDefault(objective => !Claimed(objective.Id)) is { } open) current = Get(open.Id);
        return current is not null;
    }

    public void Update(ObjectiveEntity entity, int progress, Action<bool> onResponse) => system.Update(
        new ObjectiveUpdateRequest { Collection = entity.Collection, Catalogue = entity.Catalogue, Id = entity.Id, Progress = progress }, onResponse);

    public void Claim(ObjectiveEntity entity, Action<bool> onResponse) =>
        system.Claim(new ObjectiveClaimRequest { Collection = entity.Collection, Catalogue = entity.Catalogue, Id = entity.Id }, onResponse);

    public void Dispose()
    {
        foreach (var entity in _entities.Values) entity.Dispose();
    }

    // Only the entities count here, because the server's last list may still show the claims of an earlier round.
    private static ObjectiveEntity? CurrentOfRound(List<ObjectiveEntity> round)
    {
        if (round is [.., { Claimed: true }]) round.ForEach(objective => objective.Reset());
        return round.Find(objective => !objective.Claimed);
    }

    private bool Claimed(string id) => system.Objectives.GetValueOrDefault(id).ClaimedAt != 0 || _entities.GetValueOrDefault(id) is { Claimed: true };

    private static DateTime ToTime(long seconds) => seconds == 0 ? default : seconds.FromUnixTimestamp();

    private sealed record Mapping(string CollectionId, string CatalogueId);
}
