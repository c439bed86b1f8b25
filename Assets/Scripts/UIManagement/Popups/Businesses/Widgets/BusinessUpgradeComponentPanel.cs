/*
 * Fills the panel for the chosen component and sets up its upgrade button. Rebuild redraws the
 * panel, and RebuildUpgradeButton refreshes the button alone, for instance when the stock has
 * changed. GetCostText compares the cost with the inventory and also tells the button whether it
 * must be disabled. The button's text, key and type go through SetButton together.
 */
using System.Linq;
using Engine;
using Tarnwick.Businesses.Components;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.Utility.Constants;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups.Businesses;

/// <summary>Shows the selected component: its picture, its stats and the button with the cost of its next level.</summary>
public sealed class BusinessUpgradeComponentPanel : CanvasComponent
{
    private Inventory _inventory = null!;

    [Authored(Required = true)] private LoadableImage icon = null!;
    [Authored(Required = true)] private Label title = null!;
    [Authored(Required = true)] private Label description = null!;
    [Authored(Required = true)] private BusinessComponentModifierUIManager modifiers = null!;
    [Authored(Required = true)] private DynamicButton upgradeButton = null!;
    [Authored(Required = true)] private Label upgradeButtonLabel = null!;

    public void Construct(Inventory inventory) => _inventory = inventory;

    public void Rebuild(BusinessComponentEntity entity)
    {
        icon.SetSprite(entity.Sprite);
        (title.Text, description.Text) = (entity.Title, entity.Description);
        modifiers.SetupBusinessComponentModifierUIs(entity);
        RebuildUpgradeButton(entity);
    }

    public void RebuildUpgradeButton(BusinessComponentEntity entity)
    {
        upgradeButton.Subject = entity;
        // The maximum comes first, so a component that can't grow further never asks for a cost.
        if (entity.MaxLevelForBusinessReached) SetButton("max", ButtonType.Disabled);
        else SetButton((entity.Level > 0 ? "upgrade" : "place") + GetCostText(entity, out var missing), missing ? ButtonType.Disabled : ButtonType.Neutral);
    }

    /// <summary>
    /// One short item is enough to set anyResourceMissing for the whole cost. The text holds one
    /// line per item, below a break that separates it from the verb.
    /// </summary>
    public string GetCostText(BusinessComponentEntity entity, out bool anyResourceMissing)
    {
        anyResourceMissing = !_inventory.Enough(entity.UpgradeCost);
        return "<br>" + "70%".ToSizeTag() + string.Join("<br>", entity.UpgradeCost.Select(CostLine));
    }

    /// <summary>It leads to another component, which the player hasn't chosen to upgrade.</summary>
    public void SetNextText() => SetButton("next", ButtonType.Neutral, ButtonKey.None);

    private string CostLine(ItemContainer cost)
    {
        var owned = NeedText.Owned(_inventory.GetCount(cost), cost.Amount, ColorConstants.BUTTON_NEUTRAL_RED);
        return $"{cost.Item?.Sprite.Name.ToSpriteTag()} {owned}/{cost.Amount}";
    }

    /// <summary>
    /// Choose is the default key, so the next rebuild restores it after SetNextText has set None.
    /// </summary>
    private void SetButton(string text, ButtonType type, ButtonKey key = ButtonKey.Choose)
    {
        upgradeButton.Key = key;
        upgradeButtonLabel.Text = text;
        upgradeButton.SetType(type);
    }
}
