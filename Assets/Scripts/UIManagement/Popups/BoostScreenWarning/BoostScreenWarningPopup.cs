/*
 * Shows the pieces from its context in a grid and waits for a choice. Continuing runs the
 * context's callback and then closes; cancelling only closes. Both do nothing while the popup is
 * toggling.
 */
using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.UIManagement.Items;

namespace Tarnwick.UIManagement.Popups.BoostScreenWarning;

public sealed record BoostScreenWarningPopupContext(IReadOnlyList<EquipmentItemEntity> EquipmentToDisplay, Action ContinueCallback) : IPopupContext;

/// <summary>Asks before a boost burns pieces that are valuable, or whose experience would partly be lost.</summary>
public sealed class BoostScreenWarningPopup : UIPopup
{
    private BoostScreenWarningPopupContext _context = null!;

    [Authored(Required = true)] private ItemGrid grid = null!;

    public void Construct(BoostScreenWarningPopupContext context) => _context = context;

    [Callable]
    public void OnClickContinue()
    {
        if (Toggling) return;
        // Runs before the popup closes, and an exception in it would leave the popup open.
        _context.ContinueCallback();
        OnClickClose();
    }

    [Callable]
    public void OnClickCancel()
    {
        if (!Toggling) OnClickClose();
    }

    protected override void Open()
    {
        base.Open();
        // The grid gets a count and fills each cell by its index in the list.
        grid.Show(_context.EquipmentToDisplay.Count, (cell, index) => cell.ShowGear(_context.EquipmentToDisplay[index]));
    }
}
