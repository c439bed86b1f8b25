/*
 * Regeneration runs as a status effect that two events drive. Each full tick asks TryStart whether
 * the pawn has gone unhurt long enough, and each change of health lets OnHpChanged note the time
 * of a loss or take the effect off. Both work on the one effect that Initialize creates, and only
 * if the pawn has the trait and the record is found.
 */
using System;
using Corvane.Tickwell;
using Corvane.Traits;
using Corvane.Traits.Attributes;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Effects;

namespace Tarnwick.Pawns.Combat;

/// <summary>Keeps the regeneration effect on a wounded pawn that hasn't been hit for the duration of the effect's record.</summary>
public sealed class PawnHealthRegenerationHandler(ITicker ticker, Pawn pawn, AssetManager assetManager) : IInitialize, IDisposable
{
    private const string HEALTH_REGENERATION = "health_regeneration";

    private HealthRegenerationStatusEffectEntity? _effect;
    /// <summary>
    /// With this start value, a pawn that begins wounded needn't wait.
    /// </summary>
    private double _lastDamageTime = double.NegativeInfinity;

    private AttributeEntity Hp => pawn.Entity.Traits.Hp;
    private bool Regenerating => pawn.Traits.StatusEffects.Has<HealthRegenerationStatusEffectEntity>();

    public void Initialize()
    {
        if (pawn.Entity.Traits.HealthRegeneration is null) return;
        if (!assetManager.Database.TryGet<HealthRegenerationStatusEffectRecord>(HEALTH_REGENERATION, out var record)) return;
        _effect = new HealthRegenerationStatusEffectEntity(pawn, record);
        Hp.OnValueUpdated += OnHpChanged;
        ticker.OnFullTick += TryStart;
    }

    public void Dispose()
    {
        Hp.OnValueUpdated -= OnHpChanged;
        ticker.OnFullTick -= TryStart;
    }

    private void TryStart()
    {
        // With a duration of 5, a loss at 10 holds the effect back until 15.
        if (Time.Now - _lastDamageTime >= _effect!.Duration && pawn.Alive && Hp.Value < Hp.Max && !Regenerating) pawn.Traits.StatusEffects.Add(_effect);
    }

    private void OnHpChanged(ValueEventArgs hp)
    {
        var damaged = hp.NewValue < hp.OldValue;
        if (damaged) _lastDamageTime = Time.Now;
        // Healing that stays below the maximum leaves the effect on.
        if ((damaged || hp.NewValue >= Hp.Max) && Regenerating) pawn.Traits.StatusEffects.Remove(_effect!);
    }
}
