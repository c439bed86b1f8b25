/*
 * Holds the state and the timing rules of one effect. The timing properties are computed from
 * CurrentDuration and LastTickTime, whose setters are internal; nothing here moves the clock.
 * Apply and Remove only raise their events, and Tick does nothing unless a subclass overrides it.
 */
using System;

namespace Corvane.Traits.StatusEffects;

/// <summary>One effect at work on an entity. Overrides that want the notices call the base.</summary>
public abstract class StatusEffectEntity : IStatusEffectEntity
{
    protected StatusEffectEntity(ITraitsHandler traits, StatusEffectRecord record)
        : this(traits, record.Id, record.TickRate, record.Permanent, record.Duration)
    {
    }

    protected StatusEffectEntity(ITraitsHandler traits, string id, float tickRate, bool permanent, float duration)
    {
        Traits = traits;
        Id = id;
        Type = GetType().Name;
        TickRate = tickRate;
        Permanent = permanent;
        Duration = duration;
    }

    public event Action<StatusEffectEventArgs>? OnApplied;
    public event Action<StatusEffectEventArgs>? OnRemoved;

    public ITraitsHandler Traits { get; }
    public string Id { get; }
    public string Type { get; }
    public float TickRate { get; }
    public bool Permanent { get; }
    public float Duration { get; }

    /// <summary>How long the effect has been at work; stays 0 when it isn't <see cref="Timed"/>.</summary>
    public float CurrentDuration { get; internal set; }
    public bool Timed => TickRate != 0 || Duration != 0;
    /// <summary>
    /// With Duration 5 this turns true at exactly 5; with Duration 0 it holds from the start,
    /// unless permanent.
    /// </summary>
    public bool Expired => Duration <= CurrentDuration && !Permanent;
    public bool TickEnabled => TickRate != 0;
    /// <summary>
    /// The comparison is strict: at a rate of 0.5 with the last tick at 1, 1.5 is too early and 1.6
    /// is enough.
    /// </summary>
    public bool TickAvailable => TickEnabled && CurrentDuration - LastTickTime > TickRate;

    internal float LastTickTime { get; set; }

    public virtual void Apply() => OnApplied?.Invoke(new StatusEffectEventArgs(this));

    public virtual void Tick()
    {
    }

    public virtual void Remove() => OnRemoved?.Invoke(new StatusEffectEventArgs(this));
}
