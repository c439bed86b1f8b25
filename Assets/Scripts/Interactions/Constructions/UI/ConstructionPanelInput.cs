/*
 * Draws one requirement in one of three looks: delivered, affordable or short of goods. It keeps
 * no state of its own, so the panel calls Show again whenever the amounts change.
 */
using Corvane.Utility;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Interactions.Constructions.UI;

/// <summary>One requirement of a building site.</summary>
public sealed class ConstructionPanelInput : CanvasComponent
{
    [Authored(Required = true)] private Image iconBackground = null!;
    [Authored(Required = true)] private Sprite completeBackgroundSprite = null!;
    [Authored(Required = true)] private Sprite incompleteBackgroundSprite = null!;
    [Authored(Required = true)] private Label title = null!;
    [Authored(Required = true)] private Label description = null!;
    [Authored(Required = true)] private SearchableItem searchableItem = null!;
    [Authored(Required = true)] private PopInOut checkIcon = null!;

    [Authored(Required = true)] public ServerButton DropButton { get; private set; } = null!;

    public void Show(ItemContainer required, long owned, bool delivered)
    {
        // Owning exactly the required amount is enough: 5 of 5 passes, 4 of 5 does not.
        var enough = owned >= required.Amount;
        title.Text = required.Item!.Name;
        description.Text = delivered ? "" : $"{NeedText.Owned(owned, required.Amount)}/{required.Amount.ToSuffixed()}";
        searchableItem.ItemId = required.ItemId;
        // A delivered requirement keeps the complete background even when the goods left in the
        // inventory would no longer cover it.
        iconBackground.Sprite = delivered || enough ? completeBackgroundSprite : incompleteBackgroundSprite;
        // The tick is animated only when it appears; it is taken away without animation.
        checkIcon.SetVisible(delivered, animate: delivered);
        if (delivered) DropButton.Button.Hide();
        else DropButton.Button.ShowInstant();
    }
}
