using Corvane.Traits;
using Corvane.Traits.Modifiers;
using Corvane.Traits.StatusEffects;
using Engine;

namespace Tarnwick.Effects;

public sealed class SlowingEffectRecord : StatusEffectRecord
{
    /// <summary>At 30 the pawn loses 30 % of its speed.</summary>
    [Authored] public int Percentage { get; private set; }

    public override StatusEffectEntity CreateEntity(ITraitsHandler traits) => new SlowingEffectEntity(traits, this);
}

/// <summary>Slowdowns add up, but they share one key, so the first one that ends lifts them all.</summary>
public sealed class SlowingEffectEntity(ITraitsHandler traits, SlowingEffectRecord record) : StatusEffectEntity(traits, record)
{
    public int Percentage { get; } = record.Percentage;

    private ModifierCollection? SpeedModifiers => Traits.Stats.Get("movement-speed")?.Modifiers;

    public override void Apply()
    {
        SpeedModifiers?.Add(Type, new Modifier(ModifierType.Percentage, ValueType.Integer, -Percentage));
        base.Apply();
    }

    public override void Remove()
    {
        SpeedModifiers?.RemoveAll(Type);
        base.Remove();
    }
}
