using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Pawns.Equipments;

/// <summary>Exactly one of the two is set.</summary>
public readonly record struct PawnEquipmentEntityChangeArgs(IEquipmentEntity? Equipped, IEquipmentEntity? Unequipped);

/// <summary>Which item is in which slot. What an item gives counts for the pawn's stats.</summary>
public sealed class PawnEquipmentEntity(PawnTraits traits)
{
    private readonly Dictionary<PawnEquipmentSlot, IEquipmentEntity> _slots = [];

    public event Action<PawnEquipmentEntityChangeArgs>? OnChanged;

    public bool TryGet(PawnEquipmentSlot slot, [NotNullWhen(true)] out IEquipmentEntity? entity) => _slots.TryGetValue(slot, out entity);

    /// <summary>The slot must be free.</summary>
    public void Add(PawnEquipmentSlot slot, IEquipmentEntity entity)
    {
        _slots[slot] = entity;
        traits.Handler.Stats.Modifiers.Add(entity.Id.Value, entity.Modifiers);
        entity.OnUpgrade += OnUpgrade;
        OnChanged.TryInvoke(new PawnEquipmentEntityChangeArgs(entity, null));
    }

    private void OnUpgrade(IEquipmentEntity entity) => traits.Handler.Stats.Modifiers.Update(entity.Id.Value, entity.Modifiers);
}
