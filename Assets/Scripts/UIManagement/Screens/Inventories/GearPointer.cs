using System.Numerics;
using Corvane.Utility;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Tutorial;
using Tarnwick.UIManagement.Items;
using Tarnwick.UIManagement.Items.Modules;

namespace Tarnwick.UIManagement.Screens.Inventories;

/// <summary>The pointer of a lesson that tells the player to put on one piece of gear. It marks the piece's cell in the grid.</summary>
[Authored]
public sealed class GearPointer
{
    private ItemElement? _cell;

    public EquipmentItemRecord Piece { get; set; } = null!;

    public TutorialStepUI Pointer { get; set; } = null!;

    public void Forget() => _cell = null;

    public void OnCellFilled(ItemElement cell)
    {
        if (IsMine(cell.ItemEntity)) _cell = cell;
    }

    // The pointer follows the cell from outside, because the grid recycles its cells and gives them back to the pool.
    public void Follow()
    {
        var shown = IsMine(_cell?.ItemEntity);
        var button = shown ? _cell!.Get<ClickModule>().Button : null;
        if (button != Pointer.StepButton) Pointer.SetButton(button);
        Pointer.Object.TrySetActive(shown);
        if (shown) Pointer.Transform.Position = _cell!.RectTransform.ToWorldPoint(new Vector3(_cell.RectTransform.Rect.Center, 0));
    }

    private bool IsMine(IItemEntity? item) => item?.Id.RecordId == Piece.Id;
}
