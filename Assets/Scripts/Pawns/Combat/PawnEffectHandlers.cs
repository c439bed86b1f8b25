using System;
using Corvane.Traits.StatusEffects;
using Engine;
using Tarnwick.Effects;

namespace Tarnwick.Pawns.Combat;

/// <summary>Sends a share of each hit that the pawn takes back to the attacker.</summary>
public sealed class PawnDamageReflectionHandler(Pawn pawn) : IInitialize, IDisposable
{
    public void Initialize() => pawn.OnDamageReceived += Reflect;

    public void Dispose() => pawn.OnDamageReceived -= Reflect;

    private void Reflect(DamageContext hit)
    {
        if (pawn.Entity.Traits.DamageReflection is not { Value: > 0 and var share }) return;
        if (hit.Attacker is not { Available: true } attacker || hit.Attributes.HasFlag(DamageAttributes.Reflected)) return;
        attacker.Damage(new DamageContext(pawn, (int)(share * hit.Damage / PawnTraits.Whole), DamageAttributes.Reflected));
    }
}

/// <summary>Heals the pawn by a share of the damage that it deals to other pawns.</summary>
public sealed class PawnLifeStealHandler(Pawn pawn) : IInitialize, IDisposable
{
    public void Initialize() => pawn.Combat.OnDamageDealt += Steal;

    public void Dispose() => pawn.Combat.OnDamageDealt -= Steal;

    private void Steal(PawnCombatDamageDealtEventArgs hit)
    {
        // The pawn's own hit may have been reflected and have killed it.
        if (hit.Target is Pawn && pawn.Alive && pawn.Entity.Traits.LifeSteal is { Value: > 0 and var share })
            pawn.Heal(new HealInfo((int)(share * hit.Context.Damage / PawnTraits.Whole)));
    }
}

/// <summary>Keeps the pawn from fighting while it is stunned.</summary>
public sealed class PawnStunHandler(PawnEntity entity, PawnCombat combat) : IInitialize, IDisposable
{
    public void Initialize()
    {
        entity.Traits.Handler.StatusEffects.OnAdded += OnAdded;
        entity.Traits.Handler.StatusEffects.OnRemoved += OnRemoved;
    }

    public void Dispose()
    {
        entity.Traits.Handler.StatusEffects.OnAdded -= OnAdded;
        entity.Traits.Handler.StatusEffects.OnRemoved -= OnRemoved;
    }

    private void OnAdded(StatusEffectEventArgs args)
    {
        if (args.Entity is StunEffectEntity stun) combat.Disable(stun.Id);
    }

    private void OnRemoved(StatusEffectEventArgs args)
    {
        if (args.Entity is StunEffectEntity stun && entity.Traits.Handler.StatusEffects.Get<StunEffectEntity>(stun.Id) is null) combat.Enable(stun.Id);
    }
}
