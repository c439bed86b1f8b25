using System.Collections.Generic;
using Engine;
using Tarnwick.Chests;
using Tarnwick.Interactions.PickupNodes;
using Tarnwick.Interactions.Stations;
using Tarnwick.Npcs.Spawner;
using Tarnwick.Objectives;
using Tarnwick.ResourceNodes;
using Tarnwick.Worlds;

namespace Tarnwick.Levels;

/// <summary>
/// The things of a level that the game deals with. It finds them in its scene, so no list is kept by hand. Each read of a
/// list searches the whole scene: keep the result if you need it more than once. Only the spawners are remembered.
/// </summary>
public sealed class LevelObjects : Component
{
    private WorldObjectTracker _tracker = null!;
    private List<NpcSpawner>? _npcSpawners;

    public IReadOnlyList<ResourceNode> ResourceNodes => Find<ResourceNode>();

    public IReadOnlyList<PickupNode> PickupNodes => Find<PickupNode>();

    public IReadOnlyList<Chest> Chests => Find<Chest>();

    public IReadOnlyList<NpcSpawner> NpcSpawners => _npcSpawners ??= Find<NpcSpawner>();

    public IReadOnlyList<Objective> Objectives => Find<Objective>();

    public IReadOnlyList<WorldUI> WorldUIs => Find<WorldUI>();

    public IReadOnlyList<Station> Stations => Find<Station>();

    public void Construct(WorldObjectTracker tracker) => _tracker = tracker;

    public void Associate()
    {
        _tracker.Stations.Associate(Stations);
        _tracker.ResourceNodes.Associate(ResourceNodes);
        _tracker.PickupNodes.Associate(PickupNodes);
        _tracker.WorldUIs.Associate(WorldUIs);
    }

    public void Dissociate()
    {
        _tracker.Stations.Remove(Stations);
        _tracker.ResourceNodes.Remove(ResourceNodes);
        _tracker.PickupNodes.Remove(PickupNodes);
        _tracker.WorldUIs.Remove(WorldUIs);
    }

    private List<T> Find<T>() where T : Component
    {
        var found = new List<T>();
        foreach (var root in Object.Scene!.Roots) found.AddRange(root.GetAllInChildren<T>());
        return found;
    }
}
