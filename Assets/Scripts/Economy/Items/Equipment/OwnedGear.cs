using System.Collections.Generic;
using System.Linq;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Players;

namespace Tarnwick.Economy.Items.Equipment;

/// <summary>Answers what the screens ask about the player's gear: what he owns, what he wears and what he can spare.</summary>
public sealed class OwnedGear(Inventory inventory, PlayerSpawner playerSpawner)
{
    public PawnEquipmentEntity Equipment => playerSpawner.Player!.Pawn.Entity.Equipment;

    public IEnumerable<EquipmentItemEntity> All => inventory.Entity.Items.OfType<EquipmentItemEntity>();

    public IEnumerable<EquipmentItemEntity> Worn => Equipment.Entities.OfType<EquipmentItemEntity>();

    public IEnumerable<EquipmentItemEntity> Spare => All.Where(piece => !Wears(piece));

    /// <summary>The strongest spare piece in whose place a weaker one, or none, is worn.</summary>
    public EquipmentItemEntity? Better =>
        Spare.Where(spare => Worn.All(worn => worn.Slot != spare.Slot || worn.Power < spare.Power)).MaxBy(spare => spare.Power);

    /// <summary>Whether the player gains power by wearing what he has, or by burning it.</summary>
    public bool CanImprove => Better is not null || Worn.Any(CanRaise);

    public bool Wears(EquipmentItemEntity piece) => Equipment.Contains(piece);

    public IEnumerable<EquipmentItemEntity> WornOf(ItemSetEntity set) => Worn.Where(piece => piece.FirstSet() == set);

    /// <summary>True when burning the other spare pieces would give this one more than its next level needs.</summary>
    public bool CanRaise(EquipmentItemEntity piece) =>
        piece.Upgradable && piece.Level < piece.MaxLevel
        && piece.RequiredExperience - piece.CurrentExperience < Spare.Where(other => other != piece).Sum(other => other.ExperienceGain);
}
