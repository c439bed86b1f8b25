/*
 * Fills a scrolling grid from a pool of cells that are used again for other things. Fill sets how
 * a cell is drawn, then Open measures the grid, adds the cells it lacks and starts it. A resize
 * runs Open again.
 */
using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.UIManagement.InfiniteScroll;
using Tarnwick.UIManagement.InfiniteScroll.Interfaces;

namespace Gallery;

/// <summary>A whole screen with a grid of a thousand things, of which only those in view exist as cells.</summary>
public sealed class Storage() : Page("UI/Gallery/Storage")
{
    private const int Count = 1000;
    private static readonly string[] Things = ["GoldCoin", "Ticket", "FuelCan", "Chest", "Hammer", "Shield", "Recipe",
        "Wood", "Gift", "Money", "Steel", "Medkit", "Stone"];
    private static readonly string[] Frames = ["Cell", "CellRare", "CellEpic", "CellLegendary"];

    private readonly List<IScrollElement> _cells = [];

    public override string About => "interface: a screen with a grid of 1,000 cells";

    protected override void Fill(SceneObject shown)
    {
        var grid = shown.GetInChildren<GridScrollView>()!;
        // Set before Open, so that the grid knows how to draw when it starts.
        grid.FillItem = static element => ((Cell)element).Show();
        Open(grid);
        // A window of another shape may show more rows.
        shown.GetInParents<CanvasScaler>()!.OnResized += () =>
        {
            var content = grid.ScrollRect.Content!;
            // Open starts the grid anew, so the place is kept, put back and then clamped to the
            // new range.
            var place = content.AnchoredPosition;
            Open(grid);
            content.AnchoredPosition = place;
            grid.ScrollRect.VerticalPosition = Math.Clamp(grid.ScrollRect.VerticalPosition, 0, 1);
            grid.CurrentView.UpdateScroll();
        };
    }

    private void Open(GridScrollView grid)
    {
        // The layout must be up to date before the grid is measured, or the number of cells would
        // be wrong.
        Layouts.ForceRebuild((RectTransform)grid.Transform.Parent!.Parent!);
        grid.Stop();
        var (columns, rows) = grid.GetOptimizedGridSize(Count);
        while (_cells.Count < columns * rows) _cells.Add(Add("UI/Kit/ItemCell", grid.ScrollRect.Content!).Add<Cell>());
        // The pool never shrinks: if 40 cells become 30, the last ten are only switched off.
        for (var i = 0; i < _cells.Count; i++) _cells[i].RectTransform.Object.SetActive(i < columns * rows);
        grid.Init(new GridBuildContext(_cells, Count));
    }

    private sealed class Cell : CanvasComponent, IScrollElement
    {
        public int Id { get; set; }

        public void Show()
        {
            // A cell past the last thing hides.
            Object.SetActive(Id < Count);
            // Mixes the frames without chance: Id 3 gives 21 % 11 = 10, then 10 % 4 = 2, CellEpic.
            Get<Image>()!.Sprite = Content.Get<Sprite>($"Sprites/Frames/{Frames[Id * 7 % 11 % 4]}");
            Transform.Find("Icon")!.Get<Image>()!.Sprite = Content.Get<Sprite>($"Sprites/Icons/{Things[Id * 7 % Things.Length]}");
            Transform.Find("Amount")!.Get<Label>()!.Text = $"{Id + 1}";
        }
    }
}
