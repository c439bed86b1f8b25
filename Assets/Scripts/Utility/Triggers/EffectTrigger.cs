using System.Linq;
using Corvane.Traits.StatusEffects;
using Engine;
using Tarnwick.Effects;
using Tarnwick.Interactions;
using Tarnwick.Pawns;

namespace Tarnwick.Utility.Triggers;

/// <summary>A zone that keeps a status effect on the pawns inside it.</summary>
public sealed class EffectTrigger : Interaction
{
    [Authored(Required = true)] private StatusEffectRecord effect = null!;

    /// <summary>A pawn that has the effect already gets it once more.</summary>
    [Authored] public bool EffectStacking { get; set; }

    public override void InteractorEnter(IInteractor interactor)
    {
        base.InteractorEnter(interactor);
        if (interactor is not PawnInteractor { Pawn: var pawn }) return;
        if (!EffectStacking && pawn.Traits.StatusEffects.Values.Any(held => held.Id == effect.Id)) return;
        if (effect is DamageOverTimeEffectRecord damage) damage.Target = pawn;
        pawn.Traits.StatusEffects.Add(effect);
    }

    public override void InteractorExit(IInteractor interactor)
    {
        base.InteractorExit(interactor);
        // The event below is only raised for the pawn's last collider.
        if (interactor is PawnInteractor pawn && pawn.Interactions.Contains(this)) Lift(pawn);
    }

    // The event also covers a zone or a pawn that is disabled.
    protected override void Waking() => OnInteractorExited.Add(Lift);

    private void Lift(IInteractor interactor) => (interactor as PawnInteractor)?.Pawn.Traits.StatusEffects.Remove(effect);
}
