using System;
using Corvane.Traits;
using Corvane.Traits.StatusEffects;
using Tarnwick.Core;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Combat;

namespace Tarnwick.Effects;

/// <summary>Its duration is the time without damage after which a pawn starts to heal.</summary>
public sealed class HealthRegenerationStatusEffectRecord : StatusEffectRecord, IIdentifiable
{
    public override StatusEffectEntity CreateEntity(ITraitsHandler traits) =>
        throw new NotImplementedException("This effect needs a pawn. The PawnHealthRegenerationHandler creates it.");
}

/// <summary>Heals a share of the pawn's full health at each tick.</summary>
public sealed class HealthRegenerationStatusEffectEntity(Pawn pawn, HealthRegenerationStatusEffectRecord record) : StatusEffectEntity(pawn.Traits, record)
{
    public override void Tick()
    {
        var traits = pawn.Entity.Traits;
        var amount = (int)(traits.Hp.Max * (traits.HealthRegeneration?.Value ?? 0) / PawnTraits.Whole);
        if (amount > 0 && traits.Hp.Value < traits.Hp.Max) pawn.Heal(new HealInfo(amount));
    }
}
