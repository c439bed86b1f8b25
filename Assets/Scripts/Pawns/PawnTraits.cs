using System;
using System.Collections.Generic;
using Corvane.Traits;
using Corvane.Traits.Attributes;
using Corvane.Traits.Modifiers;
using Corvane.Traits.Stats;

namespace Tarnwick.Pawns;

/// <summary>The numbers of a pawn by name. A stat that its record lacks is none; only health is a must.</summary>
public sealed class PawnTraits
{
    /// <summary>Chances, shares and bonuses count in parts of this; so does a speed, of a metre per second.</summary>
    public const float Whole = 10000;

    public PawnTraits(TraitRecord record, IEnumerable<StatModifier> initialModifiers)
    {
        Handler = new TraitsHandler(record);
        var stats = Handler.Stats;
        MovementSpeed = stats.Get("movement-speed");
        MaxHp = stats.Get("max-hp");
        Damage = stats.Get("damage");
        ResourceDamage = stats.Get("rss-damage");
        DamageReflection = stats.Get("damage-reflection");
        AttackRange = stats.Get("attack-range");
        AttackSpeed = stats.Get("attack-speed");
        HealthRegeneration = stats.Get("hp-regen");
        LifeSteal = stats.Get("life-steal");
        Hp = Handler.Attributes.Get("hp") ?? throw new ArgumentException($"{record} has no attribute \"hp\"", nameof(record));
        stats.Modifiers.Add("base", initialModifiers);
        ResetAttributes();
    }

    public TraitsHandler Handler { get; }
    public StatEntity? MovementSpeed { get; }
    public StatEntity? MaxHp { get; }
    public StatEntity? Damage { get; }
    public StatEntity? ResourceDamage { get; }
    public StatEntity? DamageReflection { get; }
    public StatEntity? AttackRange { get; }
    public StatEntity? AttackSpeed { get; }
    public StatEntity? HealthRegeneration { get; }
    public StatEntity? LifeSteal { get; }
    public AttributeEntity Hp { get; }

    /// <summary>The attributes change without anything having happened to the pawn: views follow without a show.</summary>
    public bool SilentlyModifyingAttributes { get; private set; }

    /// <summary>Adds modifiers without anything showing on the pawn, and fills every attribute.</summary>
    public void ModifySilently(string key, IEnumerable<StatModifier> modifiers)
    {
        SilentlyModifyingAttributes = true;
        Handler.Stats.Modifiers.Add(key, modifiers);
        ResetAttributes();
    }

    /// <summary>Sets every attribute to its full value.</summary>
    public void ResetAttributes()
    {
        SilentlyModifyingAttributes = true;
        foreach (var attribute in Handler.Attributes.Values) attribute.Value = attribute.Max;
        SilentlyModifyingAttributes = false;
    }
}
