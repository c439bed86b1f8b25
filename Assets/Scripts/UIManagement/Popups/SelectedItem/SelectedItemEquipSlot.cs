using Engine;
using Tarnwick.Pawns.Equipments;

namespace Tarnwick.UIManagement.Popups.SelectedItem;

/// <summary>One slot of a set. It lights up when the player wears a piece of that set there.</summary>
public sealed class SelectedItemEquipSlot : Component
{
    [Authored(Required = true)] private PawnEquipmentSprite pawnEquipmentSprite = null!;
    [Authored(Required = true)] private SceneObject background = null!;
    [Authored] private float dimmedAlpha = 0.2f;

    [Authored] public PawnEquipmentSlot PawnEquipmentSlot { get; private set; }

    public void Show(bool worn)
    {
        background.SetActive(worn);
        pawnEquipmentSprite.PawnEquipmentSlot = PawnEquipmentSlot;
        pawnEquipmentSprite.IconColor = Color.White.WithAlpha(worn ? 1 : dimmedAlpha);
    }
}
