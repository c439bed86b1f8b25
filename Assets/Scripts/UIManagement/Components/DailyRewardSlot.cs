/*
 * Shows a reward cell in one of three states, active, claimed or locked, which all go through
 * Show. RefreshDayLabel depends on the item in the cell, so it must be called after the item was
 * set or changed.
 */
using Engine;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.UIManagement.Items;
using Tarnwick.UIManagement.Items.Modules;

namespace Tarnwick.UIManagement.Components;

/// <summary>One day of the login calendar.</summary>
public sealed class DailyRewardSlot : CanvasComponent
{
    private const float ACTIVE_ALPHA = 1;

    [Authored] private float inactiveElementAlpha = 0.5f;

    [Authored(Required = true)] public ItemElement ItemElement { get; private set; } = null!;
    [Authored(Required = true)] public Label DayText { get; private set; } = null!;
    [Authored(Required = true)] public RectTransform ResourceDayPoint { get; private set; } = null!;
    [Authored(Required = true)] public RectTransform EquipmentDayPoint { get; private set; } = null!;

    /// <summary>The reward can be claimed today.</summary>
    public void SetActive() => Show(ACTIVE_ALPHA, locked: false, claimed: false);

    public void SetClaimed() => Show(inactiveElementAlpha, locked: false, claimed: true);

    /// <summary>
    /// Null leaves the opacity of the cell as it is, and only the lock and the checkmark are set.
    /// </summary>
    public void SetLocked() => Show(null, locked: true, claimed: false);

    /// <summary>Moves the day out of the way of what the cell shows.</summary>
    public void RefreshDayLabel()
    {
        // The cell must have a title module, as the result is used without a check.
        ItemElement.Get<TitleModule>().Enabled = false;
        // An empty cell counts as a resource here, since null is no equipment.
        var equipment = ItemElement.ItemEntity is EquipmentItemEntity;
        DayText.Alignment = equipment ? Alignment.Center : Alignment.Right;
        // Only the anchored position is copied, so the label lands on the point only if both have
        // the same anchors and parent.
        DayText.RectTransform.AnchoredPosition = (equipment ? EquipmentDayPoint : ResourceDayPoint).AnchoredPosition;
    }

    private void Show(float? opacity, bool locked, bool claimed)
    {
        if (opacity is { } alpha) ItemElement.Get<OpacityModule>().SetOpacity(alpha);
        ItemElement.Get<LockModule>().SetActive(locked);
        ItemElement.Get<CheckmarkModule>().SetActive(claimed);
    }
}
