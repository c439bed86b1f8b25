/*
 * Holds the authored settings of a stun and creates its StunEffectEntity, which copies only
 * PlayExpression; the probability and the knockback have to be read from the record.
 */
using System.Numerics;
using Corvane.Traits;
using Corvane.Traits.StatusEffects;
using Engine;

namespace Tarnwick.Effects;

public sealed class StunEffectRecord : StatusEffectRecord
{
    [Authored] public float Probability { get; private set; } = 1;

    /// <summary>The impulse that an NPC gets, with z towards the attacker.</summary>
    [Authored] public Vector3 KnockbackForce { get; private set; } = new(0, 0, -300);

    [Authored] public bool PlayExpression { get; private set; } = true;

    public override StatusEffectEntity CreateEntity(ITraitsHandler traits) => new StunEffectEntity(traits, this);
}
