using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Levels;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Worlds.Zones;

namespace Tarnwick.Worlds;

public readonly record struct LevelObjectSearchRequest(Pawn Requester, ItemId ItemId);

/// <summary>The tracked objects of one kind. Distances are measured when somebody asks for them.</summary>
public sealed class LevelObjectsTracker<T> where T : class, ISearchable
{
    public List<T> Objects { get; } = [];

    /// <summary>Objects that appear after the level has loaded enqueue themselves here.</summary>
    public Queue<T> Appendable { get; } = new();

    public Queue<T> Removable { get; } = new();

    public void Associate(IEnumerable<T> objects) => Objects.AddRange(objects);

    /// <summary>This also drops the objects that were destroyed meanwhile.</summary>
    public void Remove(IEnumerable<T> objects)
    {
        var removed = objects.ToHashSet();
        Objects.RemoveAll(item => removed.Contains(item) || Destroyed(item));
    }

    /// <summary>Returns the nearest object in an open zone that gives the item for the tool in the requester's hand, or null.</summary>
    public T? FindClosestObtainable(LevelObjectSearchRequest request)
    {
        if (!request.Requester.IsAlive() || !request.Requester.Entity.Equipment.TryGet<ToolItemEntity>(PawnEquipmentSlot.MainHand, out var tool)) return null;
        ApplyQueues();
        var origin = request.Requester.Transform.Position;
        return Objects.Where(Obtainable).MinBy(item => Vector3.DistanceSquared(origin, item.Transform.Position));

        bool Obtainable(T item) =>
            !Destroyed(item)
            && (item is not ILevelObject placed || placed.Zone is { } zone && !zone.State.HasFlag(LevelZoneState.Locked))
            && item is IContainsItems { Available: true } source
            && source.AccessibilityLevel <= tool.Level
            && Array.Exists(source.Items, line => line.ItemId == request.ItemId);
    }

    internal void ApplyQueues()
    {
        while (Appendable.TryDequeue(out var added))
            if (!Objects.Contains(added)) Objects.Add(added);
        while (Removable.TryDequeue(out var removed)) Objects.Remove(removed);
    }

    private static bool Destroyed(T item) => item is Component component && !component.IsAlive();
}
