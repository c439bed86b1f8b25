/*
 * Adds itself to the interactor of each tagged pawn in the trigger, and watches the nodes it
 * lists. Starting makes the blockers need the tool, attaches them to the targets and counts both
 * groups down to OnUnblock and OnComplete. Trigger events fill and empty _pawns: the first pawn in
 * activates the zone, and the last one out deactivates it. Leaving, a disabled interactor and
 * disabling the zone all end in Remove.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Interactions;
using Tarnwick.Pawns;
using Tarnwick.ResourceNodes;
using Tarnwick.Tags;

namespace Tarnwick.Worlds.Zones;

/// <summary>A trigger around nodes that only one tool breaks. A pawn holds that tool while it stands inside.</summary>
public sealed class UtilityZone : Component, IInteractable
{
    private readonly HashSet<Pawn> _pawns = [];
    private ILogger _logger = null!;
    private ItemRepository _itemRepository = null!;
    private Vector3? _defaultScale;

    [Authored(Required = true)] private ToolItemRecord utilityItemRecord = null!;
    [Authored(Required = true)] private Tag requiredTag = null!;
    [Authored] private float activeSizeIncrease = 0.2f;
    [Authored] private ResourceNode[] blockerResourceNodes = [];

    /// <summary>These nodes can't be hit while a blocker stands.</summary>
    [Authored] private ResourceNode[] targetResourceNodes = [];

    /// <summary>The highest one wins when a pawn stands in several zones.</summary>
    [Authored] public int Priority { get; private set; }

    [Authored] public AuthoredEvent OnActivate { get; set; } = new();
    [Authored] public AuthoredEvent OnDeactivate { get; set; } = new();
    [Authored] public AuthoredEvent OnUnblock { get; set; } = new();
    [Authored] public AuthoredEvent OnComplete { get; set; } = new();

    public ToolItemEntity ToolEntity
    {
        get => field ??= _itemRepository.Get<ToolItemEntity>(new ItemId(utilityItemRecord.Id))!;
        internal set;
    }

    /// <summary>
    /// Taken on first read. TriggerEntering reads it before it enlarges the object, so the enlarged
    /// scale isn't what it stores.
    /// </summary>
    public Vector3 DefaultScale => _defaultScale ??= Transform.LocalScale;

    public void Construct(ILogger logger, ItemRepository itemRepository) => (_logger, _itemRepository) = (logger, itemRepository);

    protected override void Starting()
    {
        var blockers = Distinct(blockerResourceNodes, "blocker");
        foreach (var blocker in blockers) blocker.RequiredEquipment = ToolEntity;
        WhenAllDestroyed(blockers, OnUnblock);
        // Without blockers the targets are left untouched and OnComplete isn't wired up.
        if (blockers.Count == 0 || targetResourceNodes.Length == 0) return;
        var targets = Distinct(targetResourceNodes, "target");
        foreach (var target in targets) target.BlockerNodes.AddRange(blockers);
        WhenAllDestroyed(targets, OnComplete);
    }

    protected override void TriggerEntering(Collider other)
    {
        // _pawns.Add comes last, so only a pawn that passes the other tests is recorded, and a
        // second collider of the same pawn stops here.
        if (!Enabled || other.Get<Pawn>() is not { } pawn || !pawn.Entity.Tags.Contains(requiredTag) || !_pawns.Add(pawn)) return;
        if (pawn.Interactor.Add(this)) pawn.Interactor.OnDisabled += OnInteractorDisabled;
        if (_pawns.Count > 1) return;
        // Only x and z grow: with the default 0.2 a scale of (1, 1, 1) becomes (1.2, 1, 1.2).
        Transform.LocalScale = DefaultScale + new Vector3(activeSizeIncrease, 0, activeSizeIncrease);
        OnActivate.Invoke();
    }

    protected override void TriggerLeaving(Collider other)
    {
        if (other.Get<Pawn>() is { } pawn) Remove(pawn);
    }

    protected override void Disabling()
    {
        // Remove changes the set, so the loop needs a copy.
        foreach (var pawn in _pawns.ToArray()) Remove(pawn);
    }

    // Nodes that were broken in an earlier session count as destroyed already.
    private static void WhenAllDestroyed(List<ResourceNode> nodes, AuthoredEvent done)
    {
        // The handlers share this counter. With three nodes, one of them broken before, it starts
        // at 2 and done runs at the second destruction. If it starts at 0, done runs at once, and
        // later destructions take it below 0 without running it again.
        var standing = nodes.Count(node => node.Standing);
        if (standing == 0 && nodes.Count > 0) done.Invoke();
        foreach (var node in nodes)
            node.OnDestroyed.Add(() =>
            {
                if (--standing == 0) done.Invoke();
            });
    }

    private List<ResourceNode> Distinct(ResourceNode[] listed, string role)
    {
        var nodes = new List<ResourceNode>();
        foreach (var node in listed)
        {
            if (node is null) Warn($"has a missing {role} resource node reference");
            else if (nodes.Contains(node)) Warn($"has a duplicate {role} resource node reference ({node.Name})");
            else nodes.Add(node);
        }
        if (nodes.Count == 0) Warn($"has no {role} resource nodes");
        return nodes;
    }

    private void Warn(string fault) => _logger.Warning($"UtilityZone ({Name}) {fault}", Object);

    private void OnInteractorDisabled(IInteractor interactor) => Remove(((PawnInteractor)interactor).Pawn);

    private void Remove(Pawn pawn)
    {
        // A pawn can arrive here twice, say by leaving after its interactor was disabled; the
        // second call ends here.
        if (!_pawns.Remove(pawn)) return;
        if (pawn.Interactor.Remove(this)) pawn.Interactor.OnDisabled -= OnInteractorDisabled;
        if (_pawns.Count > 0) return;
        Transform.LocalScale = DefaultScale;
        OnDeactivate.Invoke();
    }
}
