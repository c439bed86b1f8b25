/*
 * Turns the events of a node into movement, color, particles and damage numbers. Enabling
 * subscribes to the node, so Construct must have run by then, and Disabling unsubscribes and
 * leaves the models in their resting pose and final tint. Tint and flash are separate tweens that
 * can overlap. Both end in Paint, which remembers the two colors, so that each tween can pass on
 * the latest value of the other. An accepted hit shakes and flashes, while a declined one only
 * flashes.
 */
using System;
using System.Numerics;
using Corvane.Utility;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.AssetManagement.Keys;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Combat;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.Utility.Constants;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds.Particles;

namespace Tarnwick.ResourceNodes;

/// <summary>Makes a node shake, flash and shed chips when it is hit, and greys it out while it is too hard for the player.</summary>
public sealed class ResourceNodeEffects : Component
{
    private const float PUNCH_ELASTICITY = 0.5f;
    private const float TintDuration = 0.5f;

    private readonly MaterialValues _values = new();
    private ResourceNode _node = null!;
    private AssetManager _assets = null!;
    private WorldParticleManager _particles = null!;
    private InfoPopupFactory _infoPopups = null!;
    /// <summary>
    /// The pose of the stage models before their first shake. It is null until then.
    /// </summary>
    private Orientation? _rest;
    /// <summary>
    /// The tint as last painted, which is a color between the two ends while a fade runs.
    /// </summary>
    private Color _tint = Color.White;
    private Color _flash = Color.Clear;
    private Tween? _tintTween;
    private Tween? _flashTween;
    private Sequence? _hitSequence;

    [Authored] private AssetKey? hitEffectKey;
    [Authored] private AssetKey? changeEffectKey;
    [Authored] private AssetKey? destructionEffectKey;

    /// <summary>The lists have one local offset for each stage model. The last entry also serves the later stages.</summary>
    [Authored] private Vector3[] hitEffectOffset = [];

    [Authored] private Vector3[] stagesOffset = [];
    [Authored] private Vector3 destroyOffset;
    [Authored] private bool flashEffectEnable = true;
    [Authored] private bool disableTintEffect;
    [Authored] private float hitAnimationDuration = 0.25f;

    /// <summary>A punch of zero doesn't play.</summary>
    [Authored] private Vector3 hitPositionPunch;

    [Authored] private Vector3 hitRotationPunch;
    [Authored] private Vector3 hitScalePunch;
    [Authored] private int hitPositionVibrato = 12;
    [Authored] private int hitRotationVibrato = 11;
    [Authored] private int hitScaleVibrato = 12;

    /// <summary>Damage numbers appear above this point.</summary>
    [Authored(Required = true)] private Transform healthBar = null!;

    /// <summary>
    /// SetTint doesn't check this, so a caller has to ask first.
    /// </summary>
    public bool SupportsTint => !disableTintEffect && _node is not null;
    public bool TintVisible { get; private set; }

    private Color TargetTint => TintVisible ? _assets.Data.UnavailableTintColor : Color.White;

    public void Construct(ResourceNode node, AssetManager assets, WorldParticleManager particles, InfoPopupFactory infoPopups) =>
        (_node, _assets, _particles, _infoPopups) = (node, assets, particles, infoPopups);

    /// <summary>A node that no camera sees changes at once.</summary>
    public void SetTint(bool visible, bool animate)
    {
        // Without this, a repeated call with the same value would restart the fade.
        if (visible == TintVisible) return;
        TintVisible = visible;
        _tintTween?.Kill();
        // TargetTint depends on TintVisible, so it is read after the change. The fade starts from
        // the painted color, so turning back halfway causes no jump.
        var (from, to) = (_tint, TargetTint);
        // Both branches hand on the current flash, so a change of tint doesn't cut off a flash
        // that is still fading.
        if (!animate || !Array.Exists(_node.Stages, stage => stage.IsVisible)) Paint(to, _flash);
        else _tintTween = Tweens.Run(0, 1, TintDuration, share => Paint(Color.Lerp(from, to, share), _flash)).For(this);
    }

    protected override void Enabling()
    {
        _node.OnDamageDeclined += OnDeclined;
        _node.OnHpChanged.Add(OnHit);
        _node.OnStageChanged.Add(OnStageChanged);
        _node.OnDestroyed.Add(OnDestroyed);
    }

    protected override void Disabling()
    {
        _node.OnDamageDeclined -= OnDeclined;
        _node.OnHpChanged.Remove(OnHit);
        _node.OnStageChanged.Remove(OnStageChanged);
        _node.OnDestroyed.Remove(OnDestroyed);
        if (_hitSequence.Running()) StopShaking();
        _tintTween?.Kill();
        _flashTween?.Kill();
        // A fade that was cut short has to end at its target here, because SetTint ignores a
        // repeated value and wouldn't finish it later. The tweens are killed first so that no
        // further step paints over this.
        Paint(TargetTint, Color.Clear);
    }

    /// <summary>
    /// The entity raises this after it lowers the health but before it works out the new stage. The
    /// chips therefore fly from the offset of the stage that was hit, while OnStageChanged already
    /// sees the new stage.
    /// </summary>
    private void OnHit(DamageContext hit)
    {
        Shake();
        Flash(_assets.Effects.DefaultHitEffect);
        _particles.SpawnEffect(hitEffectKey, PointOfStage(hitEffectOffset));
        var above = healthBar.Position + Vector3.UnitY * 0.5f;
        if (hit.Attributes.HasFlag(DamageAttributes.CriticalHit)) _infoPopups.CreateCriticalDamageIndicator(hit.Damage, above);
        else _infoPopups.CreateDamageIndicator(hit.Damage, above);
    }

    private void OnDeclined(Pawn pawn) => Flash(_assets.Effects.DeclinedHitEffect);

    private void OnStageChanged() => _particles.SpawnEffect(changeEffectKey, PointOfStage(stagesOffset));

    /// <summary>
    /// This offset is added along the world axes and doesn't turn with the node, unlike the offsets
    /// that go through PointOfStage.
    /// </summary>
    private void OnDestroyed() => _particles.SpawnEffect(destructionEffectKey, _node.AimPoint.Position + destroyOffset);

    /// <summary>
    /// The index is the number of lost stages, capped at the last entry. With 4 stages and 2
    /// offsets, stage 4 takes entry 0, stage 3 entry 1, and stage 2 would be entry 2 but also takes
    /// entry 1. An empty list gives the aim point itself.
    /// </summary>
    private Vector3 PointOfStage(Vector3[] offsets) => offsets.Length == 0
        ? _node.AimPoint.Position
        : _node.AimPoint.ToWorldPoint(offsets[Math.Min(offsets.Length - 1, _node.Entity.TotalStages - _node.Entity.Stage)]);

    private void Shake()
    {
        // A punch moves relative to the pose in which it starts. Going back to rest first keeps
        // quick hits from adding up and pushing the models out of place.
        StopShaking();
        var models = _node.StagesObject.Transform;
        var seconds = hitAnimationDuration;
        _hitSequence = new Sequence();
        if (hitPositionPunch != default) _hitSequence.Join(models.PunchPosition(hitPositionPunch, seconds, hitPositionVibrato, PUNCH_ELASTICITY));
        if (hitRotationPunch != default) _hitSequence.Join(models.PunchRotation(hitRotationPunch, seconds, hitRotationVibrato, PUNCH_ELASTICITY));
        if (hitScalePunch != default) _hitSequence.Join(models.PunchScale(hitScalePunch, seconds, hitScaleVibrato, PUNCH_ELASTICITY));
    }

    private void StopShaking()
    {
        _hitSequence?.Kill();
        var models = _node.StagesObject.Transform;
        // The first call comes from the first Shake, before any punch has moved the models, so the
        // pose stored here is the undisturbed one. Disabling only gets here while a sequence runs,
        // when the pose is already known.
        _rest ??= new Orientation(models, local: true);
        (models.LocalPosition, models.LocalRotation, models.LocalScale) = (_rest.Position, _rest.Rotation, _rest.Scale);
    }

    private void Flash(Color color)
    {
        if (!flashEffectEnable) return;
        _flashTween?.Kill();
        Paint(_tint, color);
        // The alpha runs from 1 to 0 in half the configured duration. Each step reads the tint
        // anew, so a tint fade running at the same time stays visible.
        _flashTween = Tweens.Run(1, 0, _assets.Effects.HitEffectDuration / 2, strength => Paint(_tint, color.WithAlpha(strength))).For(this);
    }

    // A model without values of its own can be merged with the scenery again.
    private void Paint(Color tint, Color flash)
    {
        (_tint, _flash) = (tint, flash);
        _values.SetColor(ShaderConstants.Color, tint);
        _values.SetColor(ShaderConstants.EffectFlashColor, flash);
        // Hidden stages are painted too, so the next model has the right colors as soon as it
        // shows.
        foreach (var stage in _node.Stages)
            for (var slot = 0; slot < stage.SlotCount; slot++) stage.SetValues(tint == Color.White && flash.A == 0 ? null : _values, slot);
    }
}
