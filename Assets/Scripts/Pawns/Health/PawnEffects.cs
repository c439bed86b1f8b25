/*
 * Turns the pawn's damage, heal, death and stun events into particles, damage numbers and a colour
 * flash on the skin. Construct hands in the pawn and the services and has to run before Starting,
 * which subscribes to the events. From then on the handlers do the work: particles go through
 * Play, which moves an effect to its point before starting it, and the colour goes through Flash
 * and Tint. The running flash is kept in _flash so that a new hit, a death or a disabling can cut
 * it short.
 */
using System.Collections;
using System.Numerics;
using Corvane.Traits.StatusEffects;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Effects;
using Tarnwick.Pawns.Combat;
using Tarnwick.Pawns.Skin;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.Utility.Constants;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Pawns.Health;

/// <summary>Shows what happens to a pawn: a flash and a number for a hit, stars for a stun, a puff at its end.</summary>
public sealed class PawnEffects : Component
{
    private static readonly Vector3 NumberOffset = new(0, 0.5f, 0);

    private readonly MaterialValues _values = new();
    private AssetManager _assetManager = null!;
    private Pawn _pawn = null!;
    private InfoPopupFactory _infoPopupFactory = null!;
    private Tween? _flash;

    [Authored] public ParticleSystem? HitEffect { get; private set; }
    [Authored] public ParticleSystem? HealEffect { get; private set; }
    [Authored(Required = true)] public ParticleSystem DeathEffect { get; private set; } = null!;
    [Authored(Required = true)] public ParticleSystem StunnedEffect { get; private set; } = null!;

    /// <summary>The stun that this pawn's own hits may carry.</summary>
    [Authored(Required = true)] public StunEffectRecord OnCriticalHitEffect { get; private set; } = null!;

    private PawnSkin? Skin => _pawn.SkinHandler.Skin;

    public void Construct(AssetManager assetManager, Pawn pawn, InfoPopupFactory infoPopupFactory) =>
        (_assetManager, _pawn, _infoPopupFactory) = (assetManager, pawn, infoPopupFactory);

    protected override void Starting()
    {
        _pawn.OnDamageReceived += OnDamageReceived;
        _pawn.OnHeal += _ => Play(HealEffect, Transform);
        _pawn.OnDeath += OnDeath;
        _pawn.OnDeathCompleted += OnDeathCompleted;
        _pawn.Traits.StatusEffects.OnAdded += OnStatusEffectAdded;
        _pawn.Traits.StatusEffects.OnRemoved += OnStatusEffectRemoved;
    }

    /// <summary>
    /// Killing a running flash triggers its OnKill step, which sets the tint's alpha to 0, so the
    /// skin isn't left half coloured.
    /// </summary>
    protected override void Disabling() => _flash?.Kill();

    protected override void Destroying()
    {
        _pawn.Traits.StatusEffects.OnAdded -= OnStatusEffectAdded;
        _pawn.Traits.StatusEffects.OnRemoved -= OnStatusEffectRemoved;
        // A DeathEffect without a parent is one that OnDeathCompleted has detached, so it doesn't
        // go when the pawn goes. Its clean-up runs as a routine on the effect itself, because this
        // component is being destroyed.
        if (DeathEffect.IsAlive() && DeathEffect.Transform.Parent is null && DeathEffect.ActiveAndEnabled) DeathEffect.StartRoutine(Vanish(DeathEffect));
    }

    private static IEnumerator Vanish(ParticleSystem effect)
    {
        yield return ParticleSystemExt.WaitForParticles([effect]);
        effect.Object.Destroy();
    }

    private void OnDamageReceived(DamageContext context)
    {
        // Without a skin the number appears above the health bar instead. The flash and the hit
        // particles need a skin and are left out then.
        var position = (Skin?.BillboardPosition ?? _pawn.HealthBar.Transform.Position) + NumberOffset;
        if (context.Attributes.HasFlag(DamageAttributes.CriticalHit)) _infoPopupFactory.CreateCriticalDamageIndicator(context.Damage, position);
        else _infoPopupFactory.CreateDamageIndicator(context.Damage, position);
        if (Skin is not { } skin) return;
        Flash(skin, _assetManager.Effects.DefaultHitEffect);
        Play(HitEffect, skin.CenterPosition);
    }

    private void OnDeath(ITarget? source)
    {
        StunnedEffect.Stop(clear: true);
        HealEffect?.Stop(clear: true);
        _flash?.Kill();
    }

    private void OnDeathCompleted()
    {
        // It has to outlast the pawn, which is hidden by now.
        DeathEffect.Transform.SetParent(null);
        Play(DeathEffect, Skin?.BodyPoint);
    }

    private void OnStatusEffectAdded(StatusEffectEventArgs args)
    {
        if (args.Entity is StunEffectEntity) Play(StunnedEffect, Skin?.PeakPoint);
    }

    private void OnStatusEffectRemoved(StatusEffectEventArgs args)
    {
        if (args.Entity is StunEffectEntity) StunnedEffect.Stop(clear: true);
    }

    /// <summary>
    /// A missing point, as when the pawn has no skin, falls back to this component's own position.
    /// A missing effect is skipped by the overload below.
    /// </summary>
    private void Play(ParticleSystem? effect, Transform? point) => Play(effect, (point ?? Transform).Position);

    private static void Play(ParticleSystem? effect, Vector3 position)
    {
        effect?.Transform.SetPose(position, Quaternion.Identity);
        effect?.Play();
    }

    private void Flash(PawnSkin skin, Color color)
    {
        // The old flash has to end first, since its OnKill step clears the tint. Killed after the
        // new tint, it would wipe that out.
        _flash?.Kill();
        Tint(skin, color);
        _flash = Tweens.Run(1, 0, _assetManager.Effects.HitEffectDuration, strength => Tint(skin, color.WithAlpha(strength)))
            .For(this)
            .OnKill(() => Tint(skin, color.WithAlpha(0)));
    }

    private void Tint(PawnSkin skin, Color color)
    {
        foreach (var renderer in skin.Renderers)
        {
            for (var slot = 0; slot < renderer.SlotCount; slot++)
            {
                // The slot's present values are read first, so that writing them back changes only
                // the flash colour.
                renderer.GetValues(_values, slot);
                _values.SetColor(ShaderConstants.EffectFlashColor, color);
                renderer.SetValues(_values, slot);
            }
        }
    }
}
