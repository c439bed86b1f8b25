using System;

namespace Corvane.Traits.StatusEffects;

public interface IStatusEffectEntity : IIdentifier
{
    /// <summary>The name of the effect's class: effects are grouped by it.</summary>
    string Type { get; }

    event Action<StatusEffectEventArgs>? OnApplied;
    event Action<StatusEffectEventArgs>? OnRemoved;

    void Apply();
    void Tick();
    void Remove();
}
