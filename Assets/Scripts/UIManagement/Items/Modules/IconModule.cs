using Engine;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.UIManagement.Components;

namespace Tarnwick.UIManagement.Items.Modules;

/// <summary>Shows the item's picture. Equipment has an image of its own, which leaves room for the level and the stars.</summary>
public sealed class IconModule : ItemElementModule
{
    [Authored(Required = true)] private LoadableImage equipmentIcon = null!;
    [Authored(Required = true)] private LoadableImage resourceIcon = null!;

    protected override bool OnByDefault => true;

    public override void Rebuild()
    {
        var item = ItemElement.ItemEntity;
        var shown = item switch { null => null, EquipmentItemEntity => equipmentIcon, _ => resourceIcon };
        (equipmentIcon.Enabled, resourceIcon.Enabled) = (shown == equipmentIcon, shown == resourceIcon);
        shown?.SetSprite(item!.Sprite);
    }

    public override void Disable() => equipmentIcon.Enabled = resourceIcon.Enabled = false;
}
