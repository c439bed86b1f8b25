/*
 * Holds the state that equipment shares: the constructor reads slot and flags from the server
 * definition, while derived classes supply template and level and set power and modifiers.
 * RaiseUpgrade is not tied to any setter, so a derived class must call it after storing the new
 * level, power and modifiers, because listeners read them from the entity they receive.
 */
using System;
using System.Collections.Generic;
using Corvane.Traits.Modifiers;
using Engine;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Server.Inventory;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Economy.Items.Core;

/// <summary>What tools, vehicles and gear read from their server definition in the same way.</summary>
public abstract class EquipableEntity : ItemEntity, IEquipmentEntity
{
    protected EquipableEntity(ItemDescription about, InventoryItemPayload definition, IReadOnlyDictionary<string, StatModifier> baseStats) : base(about)
    {
        Count = 1;
        Slot = (PawnEquipmentSlot)(int)definition.NumericProperties["equipment-slot"];
        AutoEquip = definition.Number("auto-equip") != 0;
        // A definition without this property counts as upgradable, since the fallback is 1; an
        // explicit 0 turns it off.
        Upgradable = definition.Number("upgradable", otherwise: 1) != 0;
        BaseStats = baseStats;
    }

    public event Action<IEquipmentEntity>? OnUpgrade;

    public PawnEquipmentSlot Slot { get; }
    public abstract AssetReference Template { get; }
    public abstract int Level { get; }
    public bool AutoEquip { get; protected init; }
    public virtual bool Upgradable { get; }
    public int Power { get; protected set; }
    public IReadOnlyDictionary<string, StatModifier> BaseStats { get; }
    public IReadOnlyList<StatModifier> Modifiers { get; protected set; } = [];

    protected void RaiseUpgrade() => OnUpgrade.TryInvoke(this);
}
