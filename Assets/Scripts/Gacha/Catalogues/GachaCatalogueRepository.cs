/*
 * Creates a catalogue's entity on the first request and hands out the same one afterwards, so its
 * roll counters carry on.
 */
using System.Collections.Generic;
using Engine;
using Tarnwick.AssetManagement;

namespace Tarnwick.Gacha;

public sealed class GachaCatalogueRepository(AssetManager assetManager)
{
    private readonly Dictionary<GachaCatalogueId, GachaCatalogueEntity> _entities = [];

    public GachaCatalogueEntity Get(GachaCatalogueId id)
    {
        if (_entities.TryGetValue(id, out var entity)) return entity;
        // A missing record throws before the assignment, so no entry is left for that id.
        return _entities[id] = new GachaCatalogueEntity(id, GetRecord(id) ?? throw new ContentException($"There is no gacha catalogue {id.Value}"));
    }

    public GachaCatalogueRecord? GetRecord(GachaCatalogueId id) =>
        assetManager.Database.TryGet<GachaCatalogueRecord>(id.RecordId, out var record) ? record : null;
}
