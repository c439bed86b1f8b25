/*
 * Checks that item cells, which are used again for other items, show and do only what their
 * present owner asks. The constructor plays a saved game and opens one loot grid, which two of the
 * tests fill; the third opens an item grid of its own. LookOf turns what a cell draws into one
 * line of text, so a leftover frame, label or star shows up as a difference.
 */
using System.Linq;
using System.Numerics;
using Engine;
using Gallery.Views;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Economy.Items.Resources;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Hints;
using Tarnwick.UIManagement.Items;
using Tarnwick.UIManagement.Items.Modules;
using Tarnwick.UIManagement.Motions;
using static Gallery.Views.WidgetViews;

namespace Tarnwick.Tests.UIManagement;

public sealed class ItemCellTests : GameTest
{
    private readonly LootGrid _grid;

    public ItemCellTests()
    {
        Play(WidgetViews.SavedGame);
        _grid = Open("UI/Kit/LootGrid").Get<LootGrid>()!;
    }

    [Fact]
    public void OneRecycledCellIsRightForEveryKindOfItem()
    {
        // One cell goes through all cases in turn, from rich looks to plain ones, so parts that
        // aren't switched off would stay visible. A count of 0 still has a label, while -1 has
        // none.
        var cell = _grid.Add(new ItemContainer());
        (ItemContainer Stack, string Look)[] cases =
        [
            (Gear("eq-guard-legs"), "CellEpic GearIcon Slot Set [lvl <size=38>20] *5"),
            (Gear("eq-watch"), "Cell GearIcon Slot [lvl <size=38>1] *1"),
            (Stack("res-wood", 0), "Cell Icon [0] *0"),
            (Gear("eq-guard-torso"), "CellRare GearIcon Slot Set [lvl <size=38>12] *3"),
            (Stack("cur-money", 12345), "Cell Icon [12K] *0"),
            (Stack("to-tool", -1), "Cell Icon *0"),
            (new ItemContainer(), "CellEmpty *0"),
        ];
        foreach (var (stack, look) in cases)
        {
            cell.ItemContainer = stack;
            Seconds(0.3f);
            Assert.Equal(look, LookOf(cell));
        }

        // A sprite that arrives late must not replace the one that was asked for after it.
        foreach (var item in Get<ItemRepository>().GetAll<ResourceItemRecord>()) cell.ItemContainer = new(item, 1);
        cell.ItemContainer = Stack("res-wood", 1);
        Seconds(1);
        Assert.Equal(Content.Get<Sprite>(cell.ItemEntity!.Sprite.Id!), cell.Transform.Find("Body/Icon")!.Get<Image>()!.Sprite);
    }

    [Fact]
    public void APooledCellKeepsNothingOfItsLastOwner()
    {
        var cell = _grid.Add(Stack("res-wood", 3));
        var clicks = 0;
        cell.Get<TitleModule>().SetText("+15%");
        cell.Get<BackgroundModule>().EnableCustomRarityBackground("epic");
        cell.Get<CheckmarkModule>().SetActive(true);
        cell.Get<LockModule>().Show();
        cell.Get<OpacityModule>().SetOpacity(0.5f);
        cell.Get<ClickModule>().OnClick += _ => clicks++;
        Press(cell);
        // With a click handler set, the press runs the handler and opens no hint.
        Assert.Equal((1, null), (clicks, Shown("HintUI")));
        Assert.Equal("CellEpic Icon [3] [<size=38>+15%] Tick Lock *0", LookOf(cell));
        // The motion starts just before the cell goes back to the pool. After the cell is used
        // again, 1.5 seconds pass, so a motion left running would show in its scale.
        cell.Get<ScaleModule>().Hide(1);
        _grid.Clear();
        Frames(2);

        Assert.Same(cell, _grid.Add(Stack("res-stone", 4)));
        Seconds(1.5f);
        // LookOf reads the colour of each graphic but not the group's alpha, so opacity and scale
        // are compared separately.
        Assert.Equal(("Cell Icon [4] *0", Vector3.One, 1), (LookOf(cell), cell.Transform.LocalScale, cell.Object.Get<CanvasGroup>()!.Alpha));

        // The press that closes the hint does not open it again, but the next one does.
        Press(cell);
        RunUntil(() => Get<UIManager>().GetUIComponent<HintUI>() is { Shown: true });
        // Still 1 click: the old handler is gone, and the press opens the hint instead.
        Assert.Equal((1, "Stone"), (clicks, Text("HintUI/Title")));
        Click(new Vector2(cell.Transform.Position.X, cell.Transform.Position.Y));
        Seconds(0.5f);
        Assert.Null(Shown("HintUI"));
        Press(cell);
        WaitFor("HintUI");
    }

    [Fact]
    public void TheCellsOfAGridAnswerToTheListThatTheyShowNow()
    {
        // Starts at -1 because 0 is a valid index. The second Show brings the handler, and cells
        // filled by the first must use it.
        var (grid, clicked) = (Open("UI/Kit/ItemGrid").Get<ItemGrid>()!, -1);
        grid.Show(2, (cell, _) => cell.ItemContainer = Stack("res-wood", 1));
        grid.Show(2, (cell, _) => cell.ItemContainer = Stack("res-wood", 1), (_, index) => clicked = index);
        Press(FindAll<ItemElement>("ItemGrid").First(cell => cell.Id == 1));
        Assert.Equal(1, clicked);
    }

    private static ItemContainer Gear(string id) => new((EquipmentItemEntity)Get<Inventory>().Entity.Find(id)!, 1);

    /// <summary>Lists what the cell draws: frames by sprite, labels by text, other pictures by name, and the number of stars.</summary>
    private static string LookOf(ItemElement cell)
    {
        var body = cell.Transform.Find("Body")!;
        // Only what can be seen counts: inactive graphics and those with zero alpha are left out.
        var drawn = body.Object.GetAllInChildren<Graphic>().Where(graphic => graphic.ActiveAndEnabled && graphic.Color.A > 0).ToList();
        // RemoveAll returns how many it took, so the stars are counted and kept out of the list of
        // names in one go.
        var stars = drawn.RemoveAll(graphic => graphic.Transform.Parent!.Object.Name == "Stars");
        return string.Join(" ", drawn.Select(graphic => graphic switch
        {
            Label label => $"[{label.Text}]",
            Image { Type: ImageType.Sliced } frame => frame.Sprite!.Name,
            _ => graphic.Object.Name,
        })) + $" *{stars}";
    }
}
