/*
 * Shows the boosted piece and keeps the count, the preview and the boost button in step with the
 * selection. Setup draws the piece with nothing selected; from then on the change event of the
 * selection leads to ShowSelection, which updates the count and hands a new preview to the level
 * progress. Setup has to come before the first event, because both paths read the stored piece.
 */
using System.Numerics;
using Engine;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Popups.SelectedItem;

namespace Tarnwick.UIManagement.Screens.Boost;

/// <summary>The boosted piece with the preview of its boost, and the look of the boost button.</summary>
public sealed class BoostScreenItem : Component
{
    private EquipmentItemEntity _item = null!;
    private Tween? _resizing;

    [Authored(Required = true)] private GearBanner banner = null!;
    [Authored(Required = true)] private BoostScreenLevelProgress levelProgress = null!;
    [Authored(Required = true)] private BoostScreenInventorySelection selection = null!;
    [Authored(Required = true)] private Label selectedItemsField = null!;
    [Authored(Required = true)] private DynamicButton boostButton = null!;
    [Authored(Required = true)] private Label boostButtonTitle = null!;
    [Authored] private Vector2 defaultBoostButtonSize;
    [Authored] private Vector2 disabledBoostButtonSize;
    [Authored] private float activeFontSize = 72;
    [Authored] private float disabledFontSize = 55;
    [Authored] private float resizeDuration = 0.2f;

    public void Setup(EquipmentItemEntity item)
    {
        _item = item;
        banner.Build(item);
        levelProgress.Build(item);
        // Set directly, because DeselectAll in the selection raises no event that would bring the
        // count back to 0.
        ShowCount(0);
    }

    protected override void Enabling() => selection.SelectedItemsChanged += ShowSelection;

    protected override void Disabling() => selection.SelectedItemsChanged -= ShowSelection;

    private void ShowSelection()
    {
        ShowCount(selection.SelectedItems.Count);
        levelProgress.ShowLevelProgressPreview(new BoostedItemPreview(_item, selection.SelectedItems));
    }

    private void ShowCount(int count)
    {
        // Uses the real level of the piece, not the previewed one. A selection that would reach
        // the top level leaves the button ready; it is disabled only once the piece is there.
        var maxed = _item.Level == _item.MaxLevel;
        var ready = count > 0 && !maxed;
        selectedItemsField.Text = $"Selected items: {count}";
        boostButtonTitle.Text = maxed ? "max level reached" : "boost";
        boostButton.SetType(ready ? ButtonType.Neutral : ButtonType.Disabled);
        boostButton.SetAnimationType(ready ? ButtonAnimationType.Highlight : ButtonAnimationType.Disabled);
        // The running tween is stopped first, or two of them would set the font and button size
        // against each other when the selection changes within resizeDuration.
        _resizing?.Kill();
        _resizing = new Sequence()
            .Append(boostButtonTitle.FontSizeTo(ready ? activeFontSize : disabledFontSize, resizeDuration).Ease(Ease.InOutSine))
            .Join(boostButton.RectTransform.ResizeTo(ready ? defaultBoostButtonSize : disabledBoostButtonSize, resizeDuration).Ease(Ease.InOutSine))
            .Unscaled().For(this);
    }
}
