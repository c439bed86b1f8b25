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

    /// <summary>The panels of the trunk lie this far from the result's.</summary>
    [Authored] private Vector2 trunkOffset;

    [Authored] private float delayBeforePanelsMoveDown = 0.1f;
    [Authored] private float panelsMovingDuration = 1;
    [Authored] private float secondsBeforePanelAppearance = 0.3f;
    [Authored] private float panelAppearanceDuration = 0.5f;

    public void Play(bool success, bool slideDown)
    {
        successLook.SetActive(success);
        failureLook.SetActive(!success);
        header.ScaleTo(1, 0.4f).From(new Vector3(success ? 0.3f : 1.8f)).Ease(success ? Ease.OutBack : Ease.OutBounce).Unscaled();

        var (delay, duration) = slideDown ? (delayBeforePanelsMoveDown, panelsMovingDuration) : (secondsBeforePanelAppearance, panelAppearanceDuration);
        objectiveParent.Alpha = 0;
        var sequence = new Sequence().For(this).Unscaled().Wait(delay).Append(objectiveParent.FadeTo(1, duration).Ease(Ease.OutCubic));
        foreach (var panel in panels)
        {
            var place = panel.RectTransform.AnchoredPosition;
            if (slideDown) panel.RectTransform.AnchoredPosition += trunkOffset;
            else panel.CanvasGroup.Alpha = 0;
            sequence.Join(slideDown ? panel.RectTransform.MoveAnchoredTo(place, duration).Ease(Ease.OutCubic) : panel.CanvasGroup.FadeTo(1, duration));
        }
    }
}
