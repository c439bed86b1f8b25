using System;
using System.Collections.Generic;
using Corvane.Traits.Modifiers;
using Engine;
using Tarnwick.Pawns.Equipments;

namespace Tarnwick.Economy.Items.Core;

/// <summary>An item that a pawn can wear, wield or drive.</summary>
public interface IEquipmentEntity : IItemEntity
{
    PawnEquipmentSlot Slot { get; }

    /// <summary>The template of its scene object, whose root carries an <see cref="EquipableItem"/>.</summary>
    AssetReference Template { get; }

    int Level { get; }

    /// <summary>The item is equipped as soon as it enters the inventory.</summary>
    bool AutoEquip { get; }

    bool Upgradable { get; }

    int Power { get; }

    /// <summary>The values that the stat formulas start from, by stat id.</summary>
    IReadOnlyDictionary<string, StatModifier> BaseStats { get; }

    /// <summary>What the item adds to its pawn's stats at its present level.</summary>
    IReadOnlyList<StatModifier> Modifiers { get; }

    /// <summary>Raised when the level has changed. Power and modifiers already have their new values.</summary>
    event Action<IEquipmentEntity>? OnUpgrade;
}
