/*
 * Get builds an entity once and then returns the same one until a level load clears the cache, so
 * its callers share one Collected state. The reward comes from the server's config, and Collected
 * from the pickups the server has stored. CollectAsync only sends the request; its caller marks
 * the entity afterwards.
 */
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Core;
using Tarnwick.Core.Repositories;
using Tarnwick.Levels;
using Tarnwick.Server.PickupNodes;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Interactions.PickupNodes;

/// <summary>Builds the entities of the current level's pickups from the server's data.</summary>
public sealed class PickupNodeRepository(ILogger logger, PickupNodeSystem system, RewardMapper rewardMapper) : IRepositoryClearOnLevelLoad
{
    /// <summary>
    /// Keyed by the instance id alone, so two pickups with the same id would share an entity even
    /// if their kinds differ.
    /// </summary>
    private readonly Dictionary<string, PickupNodeEntity> _cache = [];

    /// <summary>Logs an error and returns null when the server doesn't know the kind.</summary>
    public PickupNodeEntity? Get(PickupNodeId id)
    {
        var instanceId = id.InstanceId!;
        if (_cache.TryGetValue(instanceId, out var entity)) return entity;
        if (system.Config is null || !system.Config.PickupNodes.TryGetValue(PickupNodeId.ToServer(id), out var definition))
        {
            logger.Error($"PickupNode {id.RecordId} was not found in server codex. It belongs in pickup-nodes.json.");
            return null;
        }
        entity = new PickupNodeEntity(id, rewardMapper.Map(definition.Reward));
        // Nobody can have subscribed to the new entity yet, so this sets Collected without setting
        // off the effects of a pickup.
        if (system.PickupNodes.ContainsKey(instanceId)) entity.Pickup();
        return _cache[instanceId] = entity;
    }

    public Task CollectAsync(PickupNodeEntity entity, bool persistent, CancellationToken canceller) => system.CollectAsync(
        new PickupNodeCollectRequest { Nodes = [new() { Id = PickupNodeId.ToServer(entity.Id), InstanceId = entity.Id.InstanceId, Persist = persistent }] },
        canceller);

    public void ClearOnLevelLoad(LoadLevelEventArgs loadLevelEventArgs) => _cache.Clear();
}
