using System.Linq;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.UIManagement.Items;

namespace Tarnwick.Tests.Gear;

/// <summary>The steps that the tests of the gear screens share.</summary>
public abstract class GearTest : GameTest
{
    protected static OwnedGear Owned => Get<OwnedGear>();

    protected static EquipmentItemEntity Piece(string id) => Owned.All.First(piece => piece.Id.RecordId == id);

    /// <summary>The record ids in the cells below a path, in the order of the list.</summary>
    protected static string[] Listed(string path) =>
        [.. FindAll<ItemElement>(path).Where(cell => cell.ItemEntity is not null).OrderBy(cell => cell.Id).Select(cell => cell.ItemEntity!.Id.RecordId)];

    protected static void PressCell(string id)
    {
        Press(FindAll<ItemElement>().Where(cell => cell.ItemEntity?.Id.RecordId == id).MinBy(cell => cell.Id)!);
        Seconds(0.4f);
    }

    /// <summary>What the player reads in a label, without its tags.</summary>
    protected static string Read(string path) => System.Text.RegularExpressions.Regex.Replace(Text(path)!, "<.*?>", "").Trim();

    protected static void PressTwice(string path)
    {
        var place = Middle(path);
        Press(path);
        Seconds(0.5f);
        Click(place);
        Seconds(0.5f);
    }
}
