using System;
using Corvane.Traits.Attributes;
using Corvane.Traits.Stats;
using Corvane.Traits.StatusEffects;

namespace Corvane.Traits;

public class TraitsHandler : ITraitsHandler
{
    /// <summary>Each step sees the results of those before it: attributes take their maximum from finished stats.</summary>
    public TraitsHandler(TraitRecord record)
    {
        Id = record.Id;
        Stats = new StatCollection(this, record.Stats);
        OnStatsInitialized?.Invoke();
        Attributes = new AttributeCollection(this, record.Attributes);
        StatusEffects = new StatusEffectCollection(this, record.StatusEffects);
        OnInitialized?.Invoke();
    }

    /// <summary>Raised inside the constructor, as <see cref="OnStatsInitialized"/> is: later subscribers hear nothing.</summary>
    public event Action? OnInitialized;
    public event Action? OnStatsInitialized;

    public string Id { get; }
    public IStatCollection Stats { get; }
    public IAttributeCollection Attributes { get; }
    public IStatusEffectCollection StatusEffects { get; }

    /// <summary>Lets the status effects go on; the owner calls it once per frame.</summary>
    public void OnUpdate(float deltaTime) => StatusEffects.OnUpdate(deltaTime);
}
