using Engine;

namespace Corvane.Traits.StatusEffects;

/// <summary>Derive from it, with an effect that does the work, for each kind of effect.</summary>
public abstract class StatusEffectRecord : Asset, IIdentifier
{
    [Authored(Required = true)] public string Id { get; internal set; } = "";

    /// <summary>The seconds between ticks. With 0 there are none.</summary>
    [Authored] public float TickRate { get; internal set; }

    [Authored] public bool Permanent { get; internal set; }

    /// <summary>In seconds. An effect with neither duration nor ticks stays until it is removed.</summary>
    [Authored] public float Duration { get; internal set; }

    public abstract StatusEffectEntity CreateEntity(ITraitsHandler traits);
}
