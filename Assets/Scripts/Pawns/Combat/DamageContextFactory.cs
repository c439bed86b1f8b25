/*
 * Reads the pawn's traits and stats anew for each hit, so a change counts from the next one.
 * Critical hits and stuns are rolled separately.
 */
using System.Collections.Generic;
using Corvane.Traits.StatusEffects;
using Corvane.Utility;
using Tarnwick.ResourceNodes;

namespace Tarnwick.Pawns.Combat;

/// <summary>Makes the hits of one pawn out of its stats.</summary>
public sealed class DamageContextFactory(Pawn pawn)
{
    /// <summary>Rolled again at each read.</summary>
    public bool CriticalHit => Roll("crit-chance");

    /// <inheritdoc cref="CriticalHit"/>
    public bool StunHit => Roll("stun-chance");

    public DamageContext Create(ITarget? target)
    {
        var traits = pawn.Entity.Traits;
        var damage = (target is ResourceNode ? traits.ResourceDamage : traits.Damage)?.Value ?? 0;
        // The roll is kept, because a second read could disagree with the damage already worked
        // out.
        var critical = CriticalHit;
        // With crit-damage at half of Whole, 7 damage becomes 10.5, and the cast below cuts it to
        // 10.
        if (critical) damage += damage * Stat("crit-damage") / PawnTraits.Whole;
        List<StatusEffectRecord> effects = StunHit ? [pawn.Effects.OnCriticalHitEffect] : [];
        return new DamageContext(pawn, (int)damage, critical ? DamageAttributes.CriticalHit : DamageAttributes.None, effects);
    }

    private float Stat(string id) => pawn.Traits.Stats.Get(id)?.Value ?? 0;

    private bool Roll(string chanceId) => (Stat(chanceId) / PawnTraits.Whole).ToRandomChance();
}
