using Engine;

namespace Tarnwick.UIManagement.Buttons;

/// <summary>A button with a title plate in its own colour, besides what it needs.</summary>
public class DynamicTitledButton : DynamicRequirementButton
{
    [Authored(Required = true)] private Image titleBackgroundImage = null!;

    public override void UpdateUI()
    {
        base.UpdateUI();
        titleBackgroundImage.Sprite = DynamicButtonRecord.GetTitleBackgroundSprite(ButtonType);
    }
}
