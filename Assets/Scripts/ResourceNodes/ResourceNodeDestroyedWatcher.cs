using System;
using Engine;

namespace Tarnwick.ResourceNodes;

/// <summary>Raises an event once all its nodes have left the scene, also when they were broken in an earlier session.</summary>
public sealed class ResourceNodeDestroyedWatcher : Component
{
    private int _destroyedCount;

    [Authored] private ResourceNode[] nodes = [];

    [Authored] public AuthoredEvent OnAllDestroyed { get; private set; } = new();

    protected override void Starting()
    {
        foreach (var node in nodes)
        {
            if (node.IsAlive()) node.OnDestroying += Count;
            else Count();
        }
    }

    protected override void Destroying()
    {
        foreach (var node in nodes) node.OnDestroying -= Count;
    }

    // Nodes also go away when their level unloads, and that must not raise the event.
    private void Count()
    {
        if (++_destroyedCount == nodes.Length && Array.TrueForAll(nodes, node => node.Entity is { Stage: 0 })) OnAllDestroyed.Invoke();
    }
}
