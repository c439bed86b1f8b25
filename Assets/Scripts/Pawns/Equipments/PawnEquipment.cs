using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Pawns.Equipments;

/// <summary>Exactly one of the two is set.</summary>
public readonly record struct PawnEquipmentChangeArgs(EquipableItem? Equipped, EquipableItem? Unequipped);

/// <summary>The objects of the items that a pawn has on.</summary>
public sealed class PawnEquipment : Component
{
    private readonly Dictionary<PawnEquipmentSlot, EquipableItem> _items = [];

    public event Action<PawnEquipmentChangeArgs>? OnChanged;

    public bool TryGet<T>(PawnEquipmentSlot slot, [NotNullWhen(true)] out T? item) where T : EquipableItem =>
        (item = _items.GetValueOrDefault(slot) as T) is not null;

    public EquipableItem[] GetAll() => [.. _items.Values];

    /// <summary>In place of what the slot holds.</summary>
    internal void Put(PawnEquipmentSlot slot, EquipableItem item)
    {
        if (_items.Remove(slot, out var before)) OnChanged.TryInvoke(new PawnEquipmentChangeArgs(null, before));
        _items.Add(slot, item);
        OnChanged.TryInvoke(new PawnEquipmentChangeArgs(item, null));
    }
}
