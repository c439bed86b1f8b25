using Tarnwick.Economy.Items.Equipment;

namespace Tarnwick.UIManagement.Popups.ItemStats;

public sealed record ItemStatsPopupContext(EquipmentItemEntity SelectedItem) : IPopupContext;

// TODO: The popup with the stats of a piece of equipment has no layout and shows nothing yet.
public sealed class ItemStatsPopup : UIPopup;
