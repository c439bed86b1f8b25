/*
 * Hands the affected effect to subscribers of its applied and removed events.
 */
namespace Corvane.Traits.StatusEffects;

public sealed class StatusEffectEventArgs(StatusEffectEntity entity)
{
    public StatusEffectEntity Entity { get; } = entity;
}
