/*
 * Deals a fixed damage to one target at each tick. The record creates the entity, which copies
 * target and damage at that moment, so a later change to the record does not reach an effect that
 * already exists.
 */
using Corvane.Traits;
using Corvane.Traits.StatusEffects;
using Engine;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Combat;

namespace Tarnwick.Effects;

public class DamageOverTimeEffectRecord : StatusEffectRecord
{
    /// <summary>The damage of each tick.</summary>
    [Authored] public int Damage { get; private set; }

    /// <summary>Whoever adds this record to a pawn sets the target first.</summary>
    public ITarget? Target { get; set; }

    public override StatusEffectEntity CreateEntity(ITraitsHandler traits) => new DamageOverTimeEffectEntity(traits, this);
}

public sealed class DamageOverTimeEffectEntity(ITraitsHandler traits, DamageOverTimeEffectRecord record) : StatusEffectEntity(traits, record)
{
    private readonly ITarget? _target = record.Target;
    private readonly int _damage = record.Damage;

    public override void Tick()
    {
        // With a null or unavailable target, the tick passes without damage.
        if (_target is { Available: true }) _target.Damage(new DamageContext(null, _damage));
    }
}
