using System;
using System.Linq;
using Engine;

namespace Tarnwick.Pawns.Equipments;

/// <summary>Gives a pawn every set bonus for which it wears enough pieces.</summary>
public sealed class PawnEquipmentSetBonusHandler(PawnEntity pawn) : IInitialize, IDisposable
{
    public const string SET_BONUS = "set-bonus";

    public void Initialize()
    {
        ApplyBonuses();
        pawn.Equipment.OnChanged += OnEquipmentChanged;
    }

    public void Dispose() => pawn.Equipment.OnChanged -= OnEquipmentChanged;

    private void OnEquipmentChanged(PawnEquipmentEntityChangeArgs change) => ApplyBonuses();

    private void ApplyBonuses()
    {
        var (modifiers, hp) = (pawn.Traits.Handler.Stats.Modifiers, pawn.Traits.Hp);
        var health = hp.Value;
        modifiers.RemoveAll(SET_BONUS);
        foreach (var (set, worn) in pawn.Equipment.Entities.SelectMany(item => item.Sets?.Values ?? []).CountBy(set => set))
            foreach (var bonus in set.Bonuses)
                if (worn >= bonus.ItemsEquipped) modifiers.Add(SET_BONUS, bonus.Modifiers);
        // Taking a health bonus off cuts the health, even when the same bonus is added again.
        if (hp.Value < health) hp.Value = health;
    }
}
