using System.Collections.Generic;
using System.Linq;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Pawns.Equipments;

namespace Tarnwick.Economy.Items.Equipment;

public static class GearExt
{
    /// <summary>Returns null for a piece that belongs to no set.</summary>
    public static ItemSetEntity? FirstSet(this EquipmentItemEntity piece) => piece.Sets?.Values.FirstOrDefault();

    /// <summary>Sorts by rarity, then stars, then level, with the best piece first. Equal pieces keep their order.</summary>
    public static IEnumerable<EquipmentItemEntity> OrderByWorth(this IEnumerable<EquipmentItemEntity> pieces) =>
        pieces.OrderByDescending(piece => (piece.Rarity?.Priority, piece.Stars, piece.Level));

    public static Dictionary<PawnEquipmentSlot, EquipmentItemEntity> FirstPerSlot(this IEnumerable<EquipmentItemEntity> pieces) =>
        pieces.DistinctBy(piece => piece.Slot).ToDictionary(piece => piece.Slot);
}
