/*
 * Counts the nodes of a group as they break, starting from the saved count. Starting subscribes to
 * the nodes only while some are left, and StopWatching unsubscribes after the last one or when the
 * watcher goes away.
 */
using System;
using Engine;
using Tarnwick.Core;
using Tarnwick.Levels;
using Tarnwick.Pawns.Combat;
using Tarnwick.Server.ObjectStates;

namespace Tarnwick.ResourceNodes;

/// <summary>Raises events for the first hit on a group of nodes and for its last node. In town the count is saved.</summary>
public sealed class ResourceNodeWatcher : Component, IIdentifiable
{
    private ObjectStateSystem _objectStates = null!;
    private ILevelEntity? _levelEntity;
    private int _destroyedCount;
    private bool _receivedFirstHit;

    [Authored] private ResourceNode[] resourceNodes = [];

    [Authored(Required = true)] public string Id { get; private set; } = "";
    [Authored] public AuthoredEvent OnFirstHit { get; private set; } = new();
    [Authored] public AuthoredEvent OnAllDestroyed { get; private set; } = new();

    public void Construct(ObjectStateSystem objectStates, ILevelEntity? levelEntity = null) => (_objectStates, _levelEntity) = (objectStates, levelEntity);

    protected override void Starting()
    {
        // A negative saved value counts as 0. A group that was finished earlier, or an empty one,
        // is not watched, so its events aren't raised again.
        _objectStates.TryGet(Id, out var saved);
        _destroyedCount = Math.Max(saved, 0);
        if (_destroyedCount >= resourceNodes.Length) return;
        foreach (var node in resourceNodes)
        {
            node.OnHpChanged.Add(OnHit);
            node.OnDestroyed.Add(OnNodeDestroyed);
        }
    }

    protected override void Destroying() => StopWatching();

    private void OnHit(DamageContext hit)
    {
        // This flag isn't saved, so a half-broken group raises the event again in a later session.
        if (_receivedFirstHit) return;
        _receivedFirstHit = true;
        OnFirstHit.Invoke();
    }

    private void OnNodeDestroyed()
    {
        // Nodes broken in an earlier session don't raise OnDestroyed again, so none counts twice:
        // with 3 nodes and a saved count of 2, one more completes the group.
        _destroyedCount++;
        // The count is only saved in a level that has an entity and isn't a run.
        if (_levelEntity is not (null or ICityLevelEntity)) _objectStates.Update(Id, _destroyedCount);
        if (_destroyedCount < resourceNodes.Length) return;
        StopWatching();
        OnAllDestroyed.Invoke();
    }

    private void StopWatching()
    {
        foreach (var node in resourceNodes)
        {
            node.OnHpChanged.Remove(OnHit);
            node.OnDestroyed.Remove(OnNodeDestroyed);
        }
    }
}
