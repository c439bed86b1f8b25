using Engine;
using Tarnwick.Pawns.Equipments;

namespace Tarnwick.Pawns.Skin;

/// <summary>Where the object of a slot hangs.</summary>
[Authored]
public struct PawnSkinEquipmentPlacement
{
    public PawnEquipmentSlot Slot { get; set; }
    public Transform Point { get; set; }
}
