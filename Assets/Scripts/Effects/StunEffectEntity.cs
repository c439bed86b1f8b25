using Corvane.Traits;
using Corvane.Traits.StatusEffects;

namespace Tarnwick.Effects;

/// <summary>Does nothing itself: movement, expressions and effects of the pawn follow its coming and going.</summary>
public class StunEffectEntity(ITraitsHandler traits, StunEffectRecord record) : StatusEffectEntity(traits, record)
{
    public bool PlayExpression { get; } = record.PlayExpression;
}
