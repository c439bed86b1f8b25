/*
 * Joins three sources into a chest entity: the server's definition of the kind, the authored
 * record with the same id, and the saved state of the instance. Get builds each entity once and
 * hands out the same object until a level load empties the cache. OpenAsync only talks to the
 * server and maps the reward; marking the entity as open is left to the caller.
 */
using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Core.Repositories;
using Tarnwick.Levels;
using Tarnwick.Server.Chests;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Chests;

/// <summary>Builds the entities of the current level's chests from the server's data and the authored looks.</summary>
public sealed class ChestRepository(ChestSystem system, ILogger logger, AssetManager assetManager, RewardMapper rewardMapper) : IRepositoryClearOnLevelLoad
{
    private readonly Dictionary<string, ChestEntity> _cache = [];

    /// <summary>Logs an error and returns null when the server or the content doesn't know the kind.</summary>
    public ChestEntity? Get(ChestId id)
    {
        if (_cache.TryGetValue(id, out var entity)) return entity;
        if (system.Config is null || !system.Config.Chests.TryGetValue(id.RecordId, out var definition))
        {
            logger.Error($"Chest {id.RecordId} was not found in server codex. It belongs in chests.json.");
            return null;
        }
        if (!assetManager.Database.TryGet<ChestRecord>(id.RecordId, out var record))
        {
            logger.Error($"Chest {id.RecordId} record was not found in asset database.");
            return null;
        }
        var variants = new Dictionary<string, ChestEntity.Variant>();
        foreach (var (key, variant) in definition.Variants)
        {
            // A missing visual is logged but doesn't stop the build: the variant is still added,
            // with its reward and a null visual.
            if (!record.Visuals.TryGetValue(key, out var visual)) logger.Error($"Chest {id.RecordId} variant {key} visuals not defined.");
            variants.Add(key, new ChestEntity.Variant(variant.Reward, visual));
        }
        entity = new ChestEntity(id, variants);
        // OpenedAt counts seconds from the Unix epoch, and 0 means not opened. So 86400 opens the
        // entity as of 2 January 1970, UTC.
        if (system.Chests.TryGetValue(id.InstanceId!, out var saved) && saved.OpenedAt != 0) entity.Open(DateTime.UnixEpoch.AddSeconds(saved.OpenedAt));
        // Only a finished entity is kept. A failed lookup returned earlier, so the next call tries
        // again.
        return _cache[id] = entity;
    }

    public async Task<Reward> OpenAsync(ChestOpenRequest request, CancellationToken canceller) => rewardMapper.Map(await system.OpenAsync(new()
    {
        Id = request.Chest.Id.RecordId,
        Variant = request.Variant,
        InstanceId = request.Label.Length > 0 ? "" : request.Chest.Id.InstanceId,
        Label = request.Label,
    }, canceller));

    public void ClearOnLevelLoad(LoadLevelEventArgs loadLevelEventArgs) => _cache.Clear();
}
