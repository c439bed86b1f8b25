using Engine;
using Tarnwick.Pawns.Equipments;

namespace Tarnwick.Pawns.Skin;

/// <summary>Where the object in an equipment slot is attached.</summary>
[Authored]
public struct PawnSkinEquipmentPlacement
{
    public PawnEquipmentSlot Slot { get; set; }
    public Transform Point { get; set; }
}
