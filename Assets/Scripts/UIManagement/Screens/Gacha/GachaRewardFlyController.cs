/*
 * Animates one reward from the chest to its resting place. ThrowReward clears the previous reward,
 * fills in the cell and the still transparent label, and calls Play, which starts the flight,
 * scale and fade. The end of the flight triggers ShowLabel, which fades the name in.
 * CompleteInstant cuts this short, and HideReward stops the flight and label fade and hides
 * everything.
 */
using System;
using System.Numerics;
using Corvane.Utility;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Items;
using Tarnwick.UIManagement.Items.Modules;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Screens.Gacha;

/// <summary>Shows one item flying out of the chest, and then its name in the colour of its rarity.</summary>
public sealed class GachaRewardFlyController : CanvasComponent
{
    private const float LabelFadeSeconds = 0.15f;
    private static readonly Vector3 RewardScale = new(1.5f);

    private Tween? _flight;
    private Tween? _labelFade;

    [Authored(Required = true)] private GachaRewardFlySettings settings = null!;
    [Authored(Required = true)] private ItemElement rewardElement = null!;
    [Authored(Required = true)] private RectTransform startPoint = null!;
    [Authored(Required = true)] private RectTransform endPoint = null!;
    [Authored(Required = true)] private Label rewardLabel = null!;

    public event Action? OnRewardThrow;

    private ScaleModule Scale => rewardElement.Get<ScaleModule>();

    private OpacityModule Opacity => rewardElement.Get<OpacityModule>();

    /// <summary>
    /// Covers the flight alone. The label may still be fading in when this is false.
    /// </summary>
    public bool IsPlaying() => _flight.Running();

    public void ThrowReward(ItemContainer line, ItemRarityUIRecord look)
    {
        // Stops the tweens of an earlier throw first, or they would go on moving the cell and
        // could show the label too soon.
        HideReward();
        rewardElement.Object.SetActive(true);
        rewardElement.Get<TitleModule>();
        rewardElement.Get<StarModule>();
        rewardElement.ItemContainer = line;
        // Equipment is named with its rarity in front, other items by name alone. A line without
        // an item gives an empty label.
        rewardLabel.Text = line.Item is EquipmentItemEntity ? $"{look.Rarity?.Title} {line.Item.Name}" : line.Item?.Name ?? "";
        // Starts at zero alpha, because ShowLabel later changes only the alpha and keeps this
        // colour. Without a rarity colour the label is white.
        rewardLabel.Color = (look.Rarity?.ItemGlowColor ?? Color.White).SetA(0);
        if (look.ItemHighlightParticle is { } highlight)
            rewardElement.Get<LayerModule>().SpawnForegroundObject<ParticleSystem>(new LayerModule.LayerObject(highlight, null, Vector2.Zero, RewardScale));
        Play();
    }

    public void HideReward()
    {
        _labelFade?.Kill();
        _flight?.Kill();
        rewardLabel.Object.SetActive(false);
        rewardElement.Get<LayerModule>().Clear();
        rewardElement.Object.SetActive(false);
    }

    public void CompleteInstant()
    {
        // The flight goes first: its completion is what leads to ShowLabel, which creates the
        // label fade that the next line finishes.
        _flight?.Finish();
        _labelFade?.Finish();
        Scale.SetScale(new Vector3(0.8f));
        Scale.Show(0.1f, 0, settings.ScaleEase);
        Opacity.SetOpacity(1);
    }

    private void Play()
    {
        // The flight starts after a delay, so the cell is put at the start point now and does not
        // wait where the last throw left it.
        MoveCell(0);
        _flight = Tweens.Run(0, 1, settings.FlyOutDuration, MoveCell).Delay(settings.FlyOutDelay).Ease(settings.FlyOutEase).For(this).OnComplete(ShowLabel);
        Scale.SetVisibleScale(RewardScale);
        Scale.SetScale(Vector3.Zero);
        Scale.Show(settings.ScaleDuration, settings.ScaleDelay, settings.ScaleEase);
        Opacity.SetOpacity(0);
        Opacity.Show(settings.FadeDuration, settings.FadeDelay, settings.FadeEase);
        // Raised as the throw begins, without waiting for the flight's delay or its landing.
        OnRewardThrow.TryInvoke();
    }

    /// <summary>
    /// Lerp does not clamp the share: 0.5 is halfway, and an ease that overshoots 1 carries the
    /// cell past the end point.
    /// </summary>
    private void MoveCell(float share) => rewardElement.Transform.Position = Vector3.Lerp(startPoint.Position, endPoint.Position, share);

    private void ShowLabel()
    {
        rewardLabel.Object.SetActive(true);
        // Runs on unscaled time, which the flight does not ask for.
        _labelFade = Tweens.Run(0, 1, LabelFadeSeconds, alpha => rewardLabel.Color = rewardLabel.Color.SetA(alpha)).Ease(Ease.InOutSine).Unscaled().For(this);
    }
}
