/*
 * Runs the gacha stage: it switches virtual cameras, loads and pools the chest, hangs effects on
 * it, fades the overlay and triggers the owl's animations. Construct must come before the other
 * calls. Open remembers the current camera, Close gives back the chest, and Closed restores the
 * camera, so the transition can cover the picture between the last two. The chest, its template
 * and its reference belong together, and ReleaseChest resets them together.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Corvane.PoolManagement;
using Corvane.Utility;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.CameraService;
using Tarnwick.UIManagement.Components;
using Tarnwick.Utility.Constants;

namespace Tarnwick.Gacha;

/// <summary>Times in seconds.</summary>
public sealed class GachaSequenceSettings : Asset
{
    [Authored] public float ChestDropDelay { get; private set; } = 0.1f;

    [Authored] public float OverlayFadeInTime { get; private set; } = 0.3f;

    [Authored] public float OverlayFadeOutTime { get; private set; } = 0.1f;
}

/// <summary>The stage of the gacha: the owl, the chest, their cameras and effects. The gacha screen directs the show.</summary>
public sealed class GachaRoom : Component
{
    private const float OVERLAY_MAX_OPACITY = 0.75f;

    // The effect that plays under each of the chest's containers, with the template whose pool it returns to.
    private readonly Dictionary<Transform, (SceneObject Template, SceneObject Instance)> _effects = [];
    private AssetManager _assetManager = null!;
    private PoolManager _poolManager = null!;
    private CameraManager _cameraManager = null!;
    private VirtualCamera? _previousCamera;
    /// <summary>
    /// Set as soon as the load is asked for, so ReleaseChest can release it even while GachaChest
    /// is still null.
    /// </summary>
    private AssetReference _chestReference;
    /// <summary>
    /// Kept because the pool takes a chest back by the template it was spawned from.
    /// </summary>
    private GachaChestObject? _chestTemplate;
    private Tween? _overlayFade;

    [Authored(Required = true)] private SpriteRenderer[] overlaySprites = [];
    [Authored(Required = true)] private SceneObject gachaBar = null!;

    [Authored(Required = true)] public GachaSequenceSettings GachaSequenceSettings { get; private set; } = null!;

    [Authored(Required = true)] public VirtualCamera OwlCamera { get; private set; } = null!;

    [Authored(Required = true)] public VirtualCamera ChestCamera { get; private set; } = null!;

    [Authored(Required = true)] public Transform ChestPoint { get; private set; } = null!;

    [Authored(Required = true)] public Animator OwlAnimator { get; private set; } = null!;

    /// <summary>Null until a chest has spawned.</summary>
    public GachaChestObject? GachaChest { get; private set; }

    public void Construct(AssetManager assetManager, PoolManager poolManager, CameraManager cameraManager) =>
        (_assetManager, _poolManager, _cameraManager) = (assetManager, poolManager, cameraManager);

    public void Open()
    {
        // Read before SetOwlCamera replaces it, or Closed would bring back the owl camera.
        _previousCamera = _cameraManager.VirtualCamera;
        gachaBar.SetActive(true);
        HideOverlayInstant();
        SetOwlCamera();
    }

    public void Close() => ReleaseChest();

    public void Closed() => _cameraManager.VirtualCamera = _previousCamera!;

    public void SetChestCamera() => _cameraManager.VirtualCamera = ChestCamera;

    public void SetOwlCamera() => _cameraManager.VirtualCamera = OwlCamera;

    /// <summary>Puts an inactive chest on its point. A chest of the same kind is reused, and then the callback runs inside the call.</summary>
    public void SpawnChest(AssetReference chestReference, Action onSpawn, Action<Exception>? onFailed = null)
    {
        if (GachaChest is not null && chestReference == _chestReference)
        {
            onSpawn();
            return;
        }
        ReleaseChest();
        // On failure GachaChest stays null, so the next call with the same reference goes through
        // ReleaseChest and asks again.
        _assetManager.RequestComponent<GachaChestObject>(_chestReference = chestReference, template =>
        {
            var chest = GachaChest = _poolManager.Spawn(_chestTemplate = template);
            Attach(chest.Transform, ChestPoint);
            // Hidden before onSpawn runs, so the callback decides when the chest appears.
            chest.Object.SetActive(false);
            (ChestCamera.Follow, ChestCamera.LookAt) = (chest.BodyPoint, chest.AimPoint);
            onSpawn();
        }, onFailed);
    }

    /// <summary>
    /// The chest is kept for SpawnChest to reuse, while its effects go back to their pools at once.
    /// </summary>
    public void HideChest()
    {
        ReturnEffects();
        GachaChest?.Object.SetActive(false);
    }

    /// <summary>
    /// Needs a spawned chest, or the access to its containers throws. Each container holds one
    /// effect, so a new rarity replaces the last one's.
    /// </summary>
    public void SpawnChestEffects(ItemRarityUIRecord rarityRecord)
    {
        SpawnEffect(rarityRecord.BurstEffect, GachaChest!.BurstParticleContainer);
        SpawnEffect(rarityRecord.LightEffect, GachaChest.LightParticleContainer);
    }

    public void SpawnItemEffect(ItemRarityUIRecord rarityRecord) => SpawnEffect(rarityRecord.ItemTriggerEffect, GachaChest!.ItemTriggerParticleContainer);

    public void ShowOverlay() => FadeOverlay(OVERLAY_MAX_OPACITY, GachaSequenceSettings.OverlayFadeInTime);

    public void HideOverlay() => FadeOverlay(0, GachaSequenceSettings.OverlayFadeOutTime);

    public void HideOverlayInstant()
    {
        // A fade left running would overwrite the zero on its next step.
        _overlayFade?.Kill();
        SetOverlay(0);
    }

    public void OwlAppear() => OwlAnimator.SetTrigger(AnimatorConstants.Gacha.OwlAppear);

    public void OwlIdle() => OwlAnimator.SetTrigger(AnimatorConstants.Gacha.OwlIdle);

    public void OwlSuccess() => OwlAnimator.SetTrigger(AnimatorConstants.Gacha.OwlSuccess);

    public void OwlGenericReward() => OwlAnimator.SetTrigger(AnimatorConstants.Gacha.OwlGenericReward);

    public void OwlLegendaryReward() => OwlAnimator.SetTrigger(AnimatorConstants.Gacha.OwlLegendaryReward);

    private static void Attach(Transform child, Transform parent)
    {
        // The local pose is reset after the parent is set, so a pooled object sits exactly on the
        // parent whatever pose it brought along.
        child.SetParent(parent, false);
        (child.LocalPosition, child.LocalRotation, child.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
    }

    private void ReleaseChest()
    {
        // The effects hang on the chest's containers, so they leave first; otherwise they would go
        // into the pool along with it.
        ReturnEffects();
        if (GachaChest is not null) _poolManager.Return(_chestTemplate!, GachaChest);
        // Checked apart from the chest, as a load that is pending or has failed leaves a reference
        // but no chest.
        if (_chestReference.IsSet) _assetManager.Release(_chestReference);
        (GachaChest, _chestTemplate, _chestReference) = (null, null, default);
    }

    private void SpawnEffect(SceneObject? template, Transform container)
    {
        // Remove both finds and forgets the old effect, so it is returned once, even when the new
        // template is null and the container stays empty.
        if (_effects.Remove(container, out var previous)) _poolManager.Return(previous.Template, previous.Instance);
        if (template is null) return;
        // The effect starts when it is activated, so it must be in its place by then.
        var instance = _poolManager.Spawn(template, enable: false);
        Attach(instance.Transform, container);
        instance.SetActive(true);
        _effects[container] = (template, instance);
    }

    private void ReturnEffects()
    {
        foreach (var (template, instance) in _effects.Values) _poolManager.Return(template, instance);
        _effects.Clear();
    }

    private void FadeOverlay(float opacity, float seconds)
    {
        _overlayFade?.Kill();
        // Starts at the present opacity, so a fade that turns back midway doesn't jump: hiding at
        // 0.3 runs from 0.3 to 0 in the full OverlayFadeOutTime. The first sprite can speak for
        // the rest, since SetOverlay gives them one value.
        _overlayFade = Tweens.Run(overlaySprites[0].Color.A, opacity, seconds, SetOverlay).Ease(Ease.InOutSine).Unscaled().For(this);
    }

    private void SetOverlay(float opacity)
    {
        // At opacity 0 the sprites are disabled as well, not just transparent.
        foreach (var sprite in overlaySprites) (sprite.Color, sprite.Enabled) = (sprite.Color.SetA(opacity), opacity > 0);
    }
}
