using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Pawns.Equipments;

/// <summary>Exactly one of the two items is set.</summary>
public readonly record struct PawnEquipmentEntityChangeArgs(IEquipmentEntity? Equipped, IEquipmentEntity? Unequipped);

/// <summary>Which item is in which slot. An item's modifiers count for the pawn's stats while it is here.</summary>
public sealed class PawnEquipmentEntity(PawnTraits traits)
{
    private readonly IEquipmentEntity?[] _slots = new IEquipmentEntity?[Enum.GetValues<PawnEquipmentSlot>().Length];

    public event Action<PawnEquipmentEntityChangeArgs>? OnChanged;

    /// <summary>The equipped items, in slot order.</summary>
    public IEnumerable<IEquipmentEntity> Entities => _slots.OfType<IEquipmentEntity>();

    public bool Contains(PawnEquipmentSlot slot) => _slots[(int)slot] is not null;

    public bool Contains(IEquipmentEntity entity) => Array.IndexOf(_slots, entity) >= 0;

    public bool TryGet(PawnEquipmentSlot slot, [NotNullWhen(true)] out IEquipmentEntity? entity) => TryGet<IEquipmentEntity>(slot, out entity);

    public bool TryGet<T>(PawnEquipmentSlot slot, [NotNullWhen(true)] out T? entity) where T : class, IEquipmentEntity =>
        (entity = _slots[(int)slot] as T) is not null;

    public void Add(IEquipmentEntity entity) => Add(entity.Slot, entity);

    /// <summary>The slot must be free. Use <see cref="Replace"/> when it may not be.</summary>
    public void Add(PawnEquipmentSlot slot, IEquipmentEntity entity)
    {
        _slots[(int)slot] = entity;
        traits.Handler.Stats.Modifiers.Add(entity.Id.Value, entity.Modifiers);
        entity.OnUpgrade += OnUpgrade;
        OnChanged.TryInvoke(new PawnEquipmentEntityChangeArgs(entity, null));
    }

    public void Remove(IEquipmentEntity entity)
    {
        var slot = Array.IndexOf(_slots, entity);
        Remove(slot >= 0 ? (PawnEquipmentSlot)slot : throw new InvalidOperationException($"{entity.Id.Value} is not equipped"));
    }

    public void Remove(PawnEquipmentSlot slot)
    {
        var entity = _slots[(int)slot] ?? throw new InvalidOperationException($"The slot {slot} is empty");
        entity.OnUpgrade -= OnUpgrade;
        traits.Handler.Stats.Modifiers.RemoveAll(entity.Id.Value);
        _slots[(int)slot] = null;
        OnChanged.TryInvoke(new PawnEquipmentEntityChangeArgs(null, entity));
    }

    public void Replace(PawnEquipmentSlot slot, IEquipmentEntity entity)
    {
        if (Contains(slot)) Remove(slot);
        Add(slot, entity);
    }

    /// <summary>Call this when the pawn is gone, so that its items don't keep it in memory.</summary>
    public void StopFollowingUpgrades()
    {
        foreach (var entity in Entities) entity.OnUpgrade -= OnUpgrade;
    }

    private void OnUpgrade(IEquipmentEntity entity) => traits.Handler.Stats.Modifiers.Update(entity.Id.Value, entity.Modifiers);
}
