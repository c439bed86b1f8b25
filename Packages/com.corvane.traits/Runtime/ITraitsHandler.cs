using System;
using Corvane.Traits.Attributes;
using Corvane.Traits.Stats;
using Corvane.Traits.StatusEffects;

namespace Corvane.Traits;

/// <summary>The numbers of one game entity: stats, attributes that stats bound, and effects that come and go.</summary>
public interface ITraitsHandler : IIdentifier
{
    event Action? OnInitialized;
    event Action? OnStatsInitialized;

    IStatCollection Stats { get; }
    IAttributeCollection Attributes { get; }
    IStatusEffectCollection StatusEffects { get; }
}
