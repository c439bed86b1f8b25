/*
 * Get builds an entity from the server's definition and the client's record, applies the saved
 * progress and caches the result until the next level load. Update and Destroy both go through
 * Report, which sends the state and stage to the server. Neither changes the entity, so a caller
 * has to do that before it calls Update.
 */
using System;
using System.Collections.Generic;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Core.Repositories;
using Tarnwick.Levels;
using Tarnwick.Server.ResourceNodes;
using Tarnwick.Utility.Repository;

namespace Tarnwick.ResourceNodes;

/// <summary>Builds the entities of the current level's nodes from the server's data, and reports their changes.</summary>
public sealed class ResourceNodeRepository(ResourceNodeSystem system, ILogger logger, AssetManager assetManager, ItemMapper itemMapper)
    : IRepositoryClearOnLevelLoad
{
    /// <summary>
    /// The key is the instance id alone, which is why two nodes must not share one. Repeated
    /// lookups return the same entity with its current health.
    /// </summary>
    private readonly Dictionary<string, ResourceNodeEntity> _cache = [];

    /// <summary>Logs an error and returns null when the server or the content doesn't know the kind.</summary>
    public ResourceNodeEntity? Get(ResourceNodeId id)
    {
        var instanceId = id.InstanceId!;
        if (_cache.TryGetValue(instanceId, out var entity)) return entity;
        // A config that is still null counts as an unknown kind.
        if (system.Config is null || !system.Config.ResourceNodes.TryGetValue(ResourceNodeId.ToServer(id), out var definition))
        {
            logger.Error($"ResourceNode definition {id.RecordId} was not found in server codex. It belongs in resource-nodes.json.");
            return null;
        }
        if (!assetManager.Database.TryGet<ResourceNodeRecord>(id.RecordId, out var record))
        {
            logger.Error($"ResourceNode record {id.RecordId} was not found in asset database.");
            return null;
        }
        entity = new ResourceNodeEntity(id, record.Traits, definition.Level, definition.Stages, definition.Health, itemMapper.Map(definition.Resources));
        // Patch sets the health to the top of the saved stage: with 4 stages and 100 health, a
        // saved stage of 2 gives 50. A saved stage of 0 leaves no health, and the node removes
        // itself when it starts.
        if (system.ResourceNodes.TryGetValue(instanceId, out var saved))
            entity.Patch(new ResourceNodePatch((ResourceNodeState)saved.State, Stage: saved.Stage));
        // Only a success is cached, so a failed lookup is tried and logged again next time.
        return _cache[instanceId] = entity;
    }

    public void Update(ResourceNodeEntity entity, string? label, Action<bool>? onResponse) => Report(entity, entity.Stage, label, onResponse);

    /// <summary>Reports the node as used up, without changing the entity.</summary>
    public void Destroy(ResourceNodeEntity entity, string? label, Action<bool>? onResponse) => Report(entity, 0, label, onResponse);

    public void ClearOnLevelLoad(LoadLevelEventArgs loadLevelEventArgs) => _cache.Clear();

    /// <summary>
    /// The initial stage goes along because the yield is divided by it, and the server counts in
    /// the same way.
    /// </summary>
    private void Report(ResourceNodeEntity entity, int stage, string? label, Action<bool>? onResponse) => system.Update(
        new ResourceNodeUpdateRequest(ResourceNodeId.ToServer(entity.Id), entity.Id.InstanceId, (int)entity.State, entity.InitialStage, stage),
        label, onResponse);
}
