/*
 * Shows a shard count as a share of the fill image and turns a blinking image to the next shard.
 * New values are drawn by UpdateShardVisuals, which does nothing while the star is set whole;
 * SetEmptyShard ends that state.
 */
using System.Numerics;
using Engine;

namespace Tarnwick;

/// <summary>A star that fills shard by shard. A highlight blinks on the shard that comes next.</summary>
public sealed class FillableStar : CanvasComponent
{
    private Tween? _blink;
    private bool _filled;

    [Authored(Required = true)] private Image fillImage = null!;
    [Authored(Required = true)] private Image blinkImage = null!;
    [Authored(Required = true)] private ParticleSystem starParticle = null!;

    /// <summary>It marks the next shard, as a target for flying effects.</summary>
    [Authored] public RectTransform? CurrentShardRect { get; set; }

    [Authored] public int MaxShardCount { get; set; } = 5;

    public int CurrentShardValue { get; set; }

    public void SetShardValue(int shardValue)
    {
        SetShardValueInstant(shardValue);
        if (shardValue != 0) starParticle.Play();
    }

    public void SetShardValueInstant(int shardValue)
    {
        CurrentShardValue = shardValue;
        UpdateShardVisuals();
    }

    public void SetFullShard(bool celebrate = true)
    {
        // This must be asked before SetWhole changes the flag, so a star that is already whole
        // doesn't burst again.
        if (!_filled && celebrate) starParticle.Play();
        SetWhole(true);
    }

    public void SetEmptyShard() => SetWhole(false);

    public void EnableBlink(bool enable)
    {
        _blink?.Kill();
        blinkImage.Object.SetActive(false);
        // Turning the blink on redraws the fill too. On a whole star the highlight stays hidden.
        if (enable) UpdateShardVisuals();
    }

    public void UpdateShardVisuals()
    {
        if (_filled) return;
        blinkImage.Object.SetActive(true);
        Blink();
        SetBlinkRotation();
        // The cast keeps the fraction: 2 of 5 shards give 0.4, where whole numbers would give 0.
        fillImage.FillAmount = (float)CurrentShardValue / MaxShardCount;
    }

    /// <summary>
    /// With 5 shards each takes 72 degrees, so at a value of 2 the highlight is turned by -144.
    /// </summary>
    public void SetBlinkRotation() => blinkImage.Transform.LocalEuler = new Vector3(0, 0, -360f / MaxShardCount * CurrentShardValue);

    protected override void Enabling()
    {
        // Disabling has killed the tween, but the image keeps its own active flag, which tells
        // whether to blink again.
        if (blinkImage.Object.ActiveSelf) Blink();
    }

    protected override void Disabling() => _blink?.Kill();

    private void Blink()
    {
        _blink?.Kill();
        _blink = blinkImage.FadeTo(0.75f, 1.5f).From(0.25f).Ease(Ease.InOutSine).Loop(kind: LoopKind.Yoyo).Unscaled();
    }

    private void SetWhole(bool filled)
    {
        _filled = filled;
        EnableBlink(false);
        fillImage.FillAmount = filled ? 1 : 0;
    }
}
