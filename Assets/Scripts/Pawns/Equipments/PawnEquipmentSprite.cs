/*
 * Setting the slot looks up its normal, not tiny, sprite in the asset manager's slot configuration
 * and puts it on the image, so Construct has to run before the slot is first set.
 */
using Engine;
using Tarnwick.AssetManagement;

namespace Tarnwick.Pawns.Equipments;

/// <summary>Shows the icon of an equipment slot.</summary>
public sealed class PawnEquipmentSprite : Component
{
    private AssetManager _assetManager = null!;

    [Authored(Required = true)] private Image icon = null!;

    public PawnEquipmentSlot PawnEquipmentSlot
    {
        get;
        set
        {
            field = value;
            icon.Sprite = _assetManager.References.ItemEquipSlotConfigRecord.GetEquipSlotSprite(value, tinySprite: false);
        }
    }

    public Color IconColor
    {
        get => icon.Color;
        set => icon.Color = value;
    }

    public void Construct(AssetManager assetManager) => _assetManager = assetManager;
}
