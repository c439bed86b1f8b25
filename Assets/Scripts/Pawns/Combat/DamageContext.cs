using System;
using System.Collections.Generic;
using Corvane.Traits.StatusEffects;

namespace Tarnwick.Pawns.Combat;

/// <summary>One hit. It has no attacker where the world itself hurts.</summary>
public readonly record struct DamageContext(
    ITarget? Attacker, int Damage, DamageAttributes Attributes = DamageAttributes.None, IReadOnlyList<StatusEffectRecord>? Effects = null);

[Flags]
public enum DamageAttributes
{
    None = 0,
    CriticalHit = 1,

    /// <summary>Sent back by whoever was hit, and never sent back again.</summary>
    Reflected = 2,
}
