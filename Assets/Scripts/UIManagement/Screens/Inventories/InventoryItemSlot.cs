using System;
using System.Numerics;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Pawns.Equipments;
using Tarnwick.UIManagement.Items;
using Tarnwick.UIManagement.Items.Modules;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Screens.Inventories;

/// <summary>The cell that shows what the player wears or holds in one equipment slot.</summary>
public sealed class InventoryItemSlot : CanvasComponent
{
    private OwnedGear _gear = null!;

    [Authored(Required = true)] private ItemElement itemElement = null!;

    /// <summary>Only the tool's slot has it, because the cell shows the level of gear by itself.</summary>
    [Authored] private Label? toolSlotLabel;

    /// <summary>Raised only for gear, so never for the tool or an empty slot.</summary>
    public event Action<EquipmentItemEntity>? OnClick;

    [Authored] public PawnEquipmentSlot SlotType { get; private set; }

    public void Construct(OwnedGear gear) => _gear = gear;

    public void SetItem(IEquipmentEntity? equipment)
    {
        if (equipment is EquipmentItemEntity piece) itemElement.ShowGear(piece);
        else if (equipment is not null) itemElement.ItemContainer = new ItemContainer(equipment, -1);
        else SetToEmpty();
        itemElement.Get<UpgradeIconModule>().SetActive(equipment is EquipmentItemEntity worn && _gear.CanRaise(worn));
        toolSlotLabel?.Text = equipment is null ? "" : $"LVL {"38".ToSizeTag()}{equipment.Level}";
    }

    /// <summary>Moves the effect onto this slot and plays it.</summary>
    public void Celebrate(ParticleSystem effect)
    {
        effect.Transform.Position = itemElement.Transform.Position;
        effect.Play();
        Transform.ScaleTo(1, 0.35f).From(new Vector3(1.3f)).Ease(Ease.OutBack).Unscaled();
    }

    // The cell drops its click handlers whenever it is hidden.
    protected override void Enabling() => itemElement.Get<ClickModule>().OnClick += Click;

    private void SetToEmpty()
    {
        itemElement.SetToEmpty();
        var empty = itemElement.Get<EmptyItemModule>();
        empty.SetType(EmptyItemModule.Type.Inventory);
        empty.SetEquipmentIcon(SlotType);
    }

    private void Click(ItemElement cell)
    {
        if (cell.ItemEntity is EquipmentItemEntity piece) OnClick.TryInvoke(piece);
        else cell.Get<ClickModule>().ShowDetails();
    }
}
