/*
 * Adds a plate whose type is set apart from the button's own, so a Positive button can carry a
 * Disabled plate. Its setters go through Change, which stores the value and redraws button and
 * plate together.
 */
using Engine;

namespace Tarnwick.UIManagement.Buttons;

/// <summary>A button with a plate that tells what it costs or needs.</summary>
public class DynamicRequirementButton : DynamicButton
{
    [Authored(Required = true)] private Image requirementBackgroundImage = null!;
    [Authored] private ButtonType requirementType;
    [Authored] private bool requirementPanelActive = true;

    [Authored(Required = true)] public Label RequirementText { get; set; } = null!;

    public void SetRequirementType(ButtonType value) => Change(ref requirementType, value);

    public void SetRequirementPanelActive(bool value) => Change(ref requirementPanelActive, value);

    public override void UpdateUI()
    {
        base.UpdateUI();
        // Set even while the plate is hidden.
        requirementBackgroundImage.Sprite = DynamicButtonRecord.GetRequirementBackgroundSprite(requirementType);
        requirementBackgroundImage.Object.SetActive(requirementPanelActive);
    }
}
