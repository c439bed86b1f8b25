using System.Collections.Generic;
using Engine;
using Tarnwick.Pawns.Equipments;

namespace Tarnwick.UIManagement.Components;

/// <summary>The icon of each equipment slot.</summary>
public sealed class ItemEquipSlotConfigRecord : Asset
{
    [Authored] public List<InventoryItemTypeRecord> InventoryItemTypes { get; private set; } = [];

    /// <summary>An unknown slot is logged and has no sprite.</summary>
    public Sprite? GetEquipSlotSprite(PawnEquipmentSlot slotType, bool tinySprite)
    {
        foreach (var type in InventoryItemTypes)
            if (type.EquipmentSlot == slotType) return tinySprite ? type.TinyEquipmentSlotSprite ?? type.EquipmentSlotSprite : type.EquipmentSlotSprite;
        Log.Error($"InventoryItemTypeRecord for {slotType} slot was not found!");
        return null;
    }
}

[Authored]
public struct InventoryItemTypeRecord
{
    public PawnEquipmentSlot EquipmentSlot;
    public Sprite? EquipmentSlotSprite;

    /// <summary>The icon in the corner of a cell. Without it, the normal sprite is drawn smaller.</summary>
    public Sprite? TinyEquipmentSlotSprite;
}
