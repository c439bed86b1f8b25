using System;
using Tarnwick.Levels;

namespace Tarnwick.ResourceNodes;

/// <summary>Reports nodes to the server. In a run the reports carry the run's id, so that the yield joins its loot.</summary>
public sealed class ResourceNodeService(ResourceNodeRepository repository)
{
    /// <summary>With a full trunk, a node whose resources all have weight isn't reported, and the callback never runs.</summary>
    public void Update(ResourceNodeEntity entity, ILevelEntity? levelEntity, Action<bool>? onResponse = null)
    {
        if (levelEntity is ICityLevelEntity { MaxWeightReached: true } && Array.TrueForAll(entity.Resources, line => line.Item?.Weight > 0)) return;
        repository.Update(entity, LabelOf(levelEntity), onResponse);
    }

    public void Unlock(ResourceNodeEntity entity, ILevelEntity? levelEntity, Action<bool>? onResponse = null)
    {
        entity.Unlock();
        Update(entity, levelEntity, onResponse);
    }

    public void Destroy(ResourceNodeEntity entity, ILevelEntity? levelEntity, Action<bool>? onResponse = null) =>
        repository.Destroy(entity, LabelOf(levelEntity), onResponse);

    private static string? LabelOf(ILevelEntity? levelEntity) => (levelEntity as ICityLevelEntity)?.Id;
}
