using System;
using System.Collections.Generic;
using Corvane.Traits.Modifiers;
using Tarnwick.Pawns.Equipments;

namespace Tarnwick.Economy.Items.Core;

/// <summary>An item that a pawn can wear, wield or drive.</summary>
public interface IEquipmentEntity : IItemEntity
{
    PawnEquipmentSlot Slot { get; }

    /// <summary>What it adds to its pawn's stats at its present level.</summary>
    IReadOnlyList<StatModifier> Modifiers { get; }

    event Action<IEquipmentEntity>? OnUpgrade;
}
