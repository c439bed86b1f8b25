namespace Tarnwick.Pawns.Equipments;

/// <summary>The server knows them by these numbers.</summary>
public enum PawnEquipmentSlot
{
    MainHand = 0,
    OffHand = 1,
    Vehicle = 2,
    Head = 3,
    Torso = 4,
    Legs = 5,
    Hands = 6,
    Feet = 7,
    Accessory = 8,
}
