/*
 * Plays the result's entrance once its texts and panels are filled. The header scales in at once,
 * while objectives and loot follow in one delayed sequence. The loot either slides over from the
 * trunk's position or fades in panel by panel, all in unscaled time.
 */
using System.Numerics;
using Engine;
using Tarnwick.UIManagement.Popups.CityLevelInventory;

namespace Tarnwick.UIManagement.Popups.CityLevelEnded;

/// <summary>Stamps the outcome onto the result and brings in its objectives and loot.</summary>
public sealed class CityLevelEndedPopupOpenAnimation : CanvasComponent
{
    [Authored(Required = true)] private RectTransform header = null!;
    [Authored(Required = true)] private SceneObject successLook = null!;
    [Authored(Required = true)] private SceneObject failureLook = null!;
    [Authored(Required = true)] private CanvasGroup objectiveParent = null!;
    [Authored(Required = true)] private CityLevelLootedItemsPanel[] panels = [];

    /// <summary>It holds the panels.</summary>
    [Authored(Required = true)] private RectTransform loot = null!;

    /// <summary>It lies as far from the middle as the trunk's panels do from the result's.</summary>
    [Authored(Required = true)] private RectTransform trunk = null!;

    /// <summary>
    /// With these defaults the slide ends after 0.1 + 1 = 1.1 seconds, and the fade after 0.3 + 0.5
    /// = 0.8.
    /// </summary>
    [Authored] private float delayBeforePanelsMoveDown = 0.1f;
    [Authored] private float panelsMovingDuration = 1;
    [Authored] private float secondsBeforePanelAppearance = 0.3f;
    [Authored] private float panelAppearanceDuration = 0.5f;

    public void Play(bool success, bool slideDown)
    {
        successLook.SetActive(success);
        failureLook.SetActive(!success);
        // A success grows from 30% with a slight overshoot; a failure drops from 180% and bounces.
        header.ScaleTo(1, 0.4f).From(new Vector3(success ? 0.3f : 1.8f)).Ease(success ? Ease.OutBack : Ease.OutBounce).Unscaled();

        var (delay, duration) = slideDown ? (delayBeforePanelsMoveDown, panelsMovingDuration) : (secondsBeforePanelAppearance, panelAppearanceDuration);
        // Hidden right away, or the objectives would be visible during the delay.
        objectiveParent.Alpha = 0;
        var sequence = new Sequence().For(this).Unscaled().Wait(delay).Append(objectiveParent.FadeTo(1, duration).Ease(Ease.OutCubic));
        // Join runs the movement alongside the objectives' fade instead of after it. The slide
        // returns early, so the panels keep their opacity and stay visible all the way.
        if (slideDown)
        {
            loot.AnchoredPosition = trunk.AnchoredPosition;
            sequence.Join(loot.MoveAnchoredTo(Vector2.Zero, duration).Ease(Ease.OutCubic));
            return;
        }
        foreach (var panel in panels)
        {
            panel.CanvasGroup.Alpha = 0;
            sequence.Join(panel.CanvasGroup.FadeTo(1, duration));
        }
    }
}
