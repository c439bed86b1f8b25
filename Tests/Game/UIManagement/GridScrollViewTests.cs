/*
 * Runs the vertical and the horizontal grid over a small pool of cells and checks that the right
 * ids stand at the right places after each jump of the list. The test builds view, content and
 * layout by hand, lets the grid say how many cells it wants, then moves the content and calls
 * UpdateScroll itself. The grid reports each binding through the callback in the context, which
 * notes the id in Cell.Shown.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.UIManagement.InfiniteScroll;
using Tarnwick.UIManagement.InfiniteScroll.Interfaces;

namespace Tarnwick.Tests.UIManagement;

public class GridScrollViewTests
{
    /// <summary>Wherever the list stands, cells with the right things cover the view.</summary>
    [Theory]
    [InlineData(GridScrollView.Direction.Vertical, 1000)]
    [InlineData(GridScrollView.Direction.Horizontal, 1000)]
    [InlineData(GridScrollView.Direction.Vertical, 7)]
    [InlineData(GridScrollView.Direction.Horizontal, 0)]
    public void FewCellsShowAnyNumberOfThings(GridScrollView.Direction direction, int count)
    {
        App.Begin();
        var vertical = direction == GridScrollView.Direction.Vertical;
        var view = Make("view", null, new Vector2(330, 330));
        var content = Make("content", view, Vector2.Zero);
        content.AnchorMin = content.AnchorMax = content.Pivot = vertical ? new Vector2(0.5f, 1) : new Vector2(0, 0.5f);
        var layout = content.Object.Add<GridLayout>();
        (layout.CellSize, layout.Spacing, layout.StartAxis) = (new Vector2(100, 100), new Vector2(10, 10), vertical ? Axis.Horizontal : Axis.Vertical);
        // The layout only lends its cell size, spacing and axis to the grid; switched off, it does
        // not place the cells itself.
        layout.Enabled = false;
        var scroll = view.Object.Add<ScrollView>();
        (scroll.Content, scroll.Horizontal, scroll.Vertical) = (content, !vertical, vertical);
        var context = new GridCreationContext(layout, scroll, element => ((Cell)element).Shown = element.Id);
        IGridScrollView grid = vertical ? new VerticalGridScrollView(context) : new HorizontalGridScrollView(context);

        var size = grid.GetOptimizedGridSize(count);
        var cells = Enumerable.Range(0, size.X * size.Y).Select(_ => Make("cell", content, Vector2.Zero).Object.Add<Cell>()).ToList<IScrollElement>();
        // The same bounds hold for 0 things and for 1000.
        Assert.InRange(cells.Count, 3, 18);
        grid.Initialize(new GridBuildContext(cells, count));
        foreach (var at in (float[])[0, 1500, 900, 36_000, 2, 0])
        {
            var most = vertical ? content.Size.Y - 330 : content.Size.X - 330;
            // With few things the content can be shorter than the view and the limit negative; Max
            // comes last so that this ends at 0.
            var moved = MathF.Max(MathF.Min(at, most), 0);
            content.AnchoredPosition = vertical ? new Vector2(0, moved) : new Vector2(-moved, 0);
            grid.UpdateScroll();
            var first = (int)(moved / 110) * 3;
            for (var id = first; id < Math.Min(first + 9, count); id++)
            {
                // Single also fails when two cells show the same id.
                var cell = cells.Cast<Cell>().Single(cell => cell.Shown == id);
                // Half the view's size moves the origin from its middle to its upper left corner.
                var place = view.ToLocalPoint(cell.RectTransform.Position) + new Vector3(165, -165, 0);
                var line = id / 3 * 110 + 50 - moved;
                Assert.Equal(line, vertical ? -place.Y : place.X, 0.1f);
            }
        }
        App.End();
    }

    private static RectTransform Make(string name, Transform? parent, Vector2 size)
    {
        var rect = (RectTransform)new SceneObject(name, parent, true).Transform;
        rect.SizeDelta = size;
        return rect;
    }

    private sealed class Cell : CanvasComponent, IScrollElement
    {
        public int Id { get; set; }

        /// <summary>
        /// Starts at -1, which is no id, so a cell that was never bound can't pass for thing 0.
        /// </summary>
        public int Shown { get; set; } = -1;
    }
}
