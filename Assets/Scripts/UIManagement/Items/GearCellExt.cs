using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.UIManagement.Items.Modules;

namespace Tarnwick.UIManagement.Items;

public static class GearCellExt
{
    /// <summary>Shows a piece of gear with its stars and level.</summary>
    public static void ShowGear(this ItemElement cell, EquipmentItemEntity piece)
    {
        cell.ItemContainer = new ItemContainer(piece, 0);
        cell.Get<StarModule>();
        cell.Get<TitleModule>();
    }
}
