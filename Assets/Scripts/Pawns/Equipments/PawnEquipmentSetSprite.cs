using System.Linq;
using Engine;
using Tarnwick.Economy.Items.Equipment;

namespace Tarnwick.Pawns.Equipments;

/// <summary>Shows the icon of the first set of a piece of gear, and nothing for a piece without a set.</summary>
public sealed class PawnEquipmentSetSprite : Component
{
    [Authored(Required = true)] private Image icon = null!;

    public EquipmentItemEntity? EquipmentItemEntity
    {
        get;
        set
        {
            field = value;
            icon.Sprite = value?.Sets?.Values.FirstOrDefault()?.Sprite;
            icon.Enabled = icon.Sprite is not null;
        }
    }
}
