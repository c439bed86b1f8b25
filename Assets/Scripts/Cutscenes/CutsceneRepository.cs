/*
 * Keeps one entity for each cutscene id that was asked for. An entity takes the server's state
 * from the payloads at hand when it is created, and later from each update that arrives between
 * Initialize and Dispose. Reports go straight to the system and leave the entity as it is; storing
 * the time is up to the caller.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Server.Cutscenes;

namespace Tarnwick.Cutscenes;

/// <summary>Mirrors the server's cutscene records into entities, which it creates at first use.</summary>
public sealed class CutsceneRepository(AssetManager assetManager, CutsceneEntityFactory factory, CutsceneSystem system) : IInitialize, IDisposable
{
    private readonly Dictionary<string, CutsceneEntity?> _entities = [];

    public void Initialize() => system.OnUpdated += Patch;

    public void Dispose() => system.OnUpdated -= Patch;

    /// <summary>Null if the content has no record of that id.</summary>
    public CutsceneEntity? GetCutsceneEntity(string id)
    {
        // A null result is kept as well, so an id without a record is looked up and logged only
        // once.
        if (_entities.TryGetValue(id, out var entity)) return entity;
        entity = _entities[id] = factory.Create(id);
        if (system.Cutscenes.TryGetValue(id, out var payload)) entity?.Patch(payload);
        return entity;
    }

    public CutsceneEntity[] GetCutsceneEntities() => assetManager.Database.TryGet<CutsceneRecord>(out var records)
        ? [.. records.Select(record => GetCutsceneEntity(record.Id)).OfType<CutsceneEntity>()]
        : throw new OperationCanceledException("CutsceneRecords not found");

    public Task BeginCutscene(CutsceneEntity entity, CancellationToken canceller) => system.StartAsync(entity.Id, canceller);

    public Task CompleteCutscene(CutsceneEntity entity, CancellationToken canceller) => system.CompleteAsync(entity.Id, canceller);

    private void Patch(IReadOnlyDictionary<string, CutscenePayload> payloads)
    {
        // Ids without an entity are skipped, because GetCutsceneEntity applies their payload when
        // it creates one.
        foreach (var (id, payload) in payloads) _entities.GetValueOrDefault(id)?.Patch(payload);
    }
}
