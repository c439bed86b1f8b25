/*
 * Passes one equipment item to three panels, which build its stats, set effects and attributes
 * when the popup opens. The popup itself only keeps the context between Construct and Open.
 */
using Engine;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.UIManagement.Popups.SelectedItem;

namespace Tarnwick.UIManagement.Popups.ItemStats;

public readonly record struct ItemStatsPopupContext(EquipmentItemEntity SelectedItem) : IPopupContext;

/// <summary>Shows the details of a piece of gear, without any buttons to use it.</summary>
public sealed class ItemStatsPopup : UIPopup
{
    private ItemStatsPopupContext _context;

    [Authored(Required = true)] private SelectedItemStats selectedItemStats = null!;
    [Authored(Required = true)] private SelectedItemSetEffects selectedItemSetEffects = null!;
    [Authored(Required = true)] private SelectedItemAttributes selectedItemAttributes = null!;

    /// <summary>
    /// Must run before Open, which reads the item from this context; until then SelectedItem is
    /// null.
    /// </summary>
    public void Construct(ItemStatsPopupContext context) => _context = context;

    protected override void Open()
    {
        base.Open();
        selectedItemStats.BuildInstant(_context.SelectedItem);
        selectedItemSetEffects.Build(_context.SelectedItem);
        selectedItemAttributes.Build(_context.SelectedItem);
    }
}
