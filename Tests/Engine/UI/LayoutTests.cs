/*
 * Builds small trees of rectangles, lets the layout groups place them and compares the result with
 * sums worked out by hand. Layout happens either in the next frame, through Frames, or at once,
 * through Layouts.ForceRebuild. Make comes from RectTests; Spans and Corners turn positions into
 * text measured from the parent's edge, so that pivots don't matter.
 */
using System.Linq;
using System.Numerics;
using static Engine.Tests.UI.RectTests;

namespace Engine.Tests.UI;

public class LayoutTests : EngineTest
{
    [Fact]
    public void ARowSharesItsRoom()
    {
        var row = Make("row", null, new Vector2(300, 60));
        var layout = row.Object.Add<HorizontalLayout>();
        layout.Padding = new Edges(10, 5, 10, 5);
        layout.Spacing = 20;
        layout.Alignment = Alignment.Left;
        var plain = Make("own size", row, new Vector2(40, 30));
        var asked = Make("asked", row, new Vector2(1, 1)).Object.Add<LayoutElement>();
        (asked.PreferredWidth, asked.PreferredHeight, asked.MinWidth) = (100, 200, 50);
        // Ignored and inactive children take neither room nor spacing; otherwise the numbers below
        // would shift.
        Make("left out", row, new Vector2(500, 5)).Object.Add<LayoutElement>().Ignore = true;
        Make("hidden", row, new Vector2(500, 5)).Object.SetActive(false);

        Frames(1);
        // The second child starts at 10 + 40 + 20 = 70 and gets its preferred width of 100. Its
        // preferred height of 200 is cut to the 50 that the padding leaves.
        Assert.Equal("10..50 x 30, 70..170 x 50", Spans(row));

        asked.FlexibleWidth = 1;
        Frames(1);
        // The free 120 go to the only flexible child: 290 is the row's width less its right
        // padding.
        Assert.Equal("10..50 x 30, 70..290 x 50", Spans(row));

        row.SetSize(Axis.Horizontal, 130);
        Frames(1);
        // Of 130, padding, spacing and the first child leave 50, exactly the minimum of the
        // second.
        Assert.Equal("10..50 x 30, 70..120 x 50", Spans(row));

        plain.Object.SetActive(false);
        Frames(1);
        // Spans lists the hidden child too, hence only the end is compared. The flexible child now
        // has all 110 to itself.
        Assert.EndsWith(", 10..120 x 50", Spans(row));
    }

    [Fact]
    public void StretchedChildrenFollowTheirParentBothWays()
    {
        var column = Make("column", null, new Vector2(300, 200));
        column.Object.Add<VerticalLayout>().ExpandWidth = true;
        var child = Make("child", column, new Vector2(50, 40));
        child.Object.Add<HorizontalLayout>().ExpandWidth = true;
        var half = Make("half", child, new Vector2(30, 40));
        Make("other half", child, new Vector2(30, 40));
        // Growing and then shrinking below the first width shows that no earlier size is kept as a
        // minimum.
        foreach (var width in (float[])[300, 500, 120])
        {
            column.SetSize(Axis.Horizontal, width);
            Frames(1);
            Assert.Equal(new Vector2(width, 40), child.Size);
            Assert.Equal(width / 2, half.Size.X);
        }
    }

    [Fact]
    public void NestedGroupsAndFittersSettleInOneCall()
    {
        var column = Make("column", null, new Vector2(300, 0));
        column.Object.Add<VerticalLayout>().Padding = new Edges(10);
        column.Object.Add<SizeFitter>().Height = SizeFit.Preferred;
        for (var i = 0; i < 2; i++)
        {
            // The rows start with no size, so the column can only be right if their cells are
            // measured before it.
            var row = Make("row", column, default);
            row.Object.Add<HorizontalLayout>();
            Make("cell", row, new Vector2(50, 40 + i * 10));
        }
        Layouts.ForceRebuild(column);
        // 10 + 40 + 50 + 10 = 110. The width stays, as only the height is fitted.
        Assert.Equal(new Vector2(300, 110), column.Size);
        Assert.Equal(new Vector2(50, 50), ((RectTransform)column.Children[1]).Size);
    }

    [Fact]
    public void ASwitchedOffGroupMovesNothingUntilItIsRebuilt()
    {
        var grid = Make("grid", null, new Vector2(350, 500));
        var layout = grid.Object.Add<GridLayout>();
        (layout.CellSize, layout.Spacing, layout.Padding) = (new Vector2(100, 50), new Vector2(10, 5), new Edges(5));
        layout.Enabled = false;
        for (var i = 0; i < 5; i++) Make("cell", grid, new Vector2(7, 7));
        Frames(2);
        // While the group is off, frames leave the cells where they were made.
        Assert.All(grid.Children, cell => Assert.Equal(Vector3.Zero, cell.LocalPosition));

        layout.Enabled = true;
        Layouts.ForceRebuild(grid);
        layout.Enabled = false;
        // Three columns fit; the fifth cell is the second of the second row.
        Assert.Equal(new Vector3(-175 + 5 + 110 + 50, 250 - 5 - 55 - 25, 0), grid.Children[4].LocalPosition);
        // Only one column would fit now, but the group is off and the cells keep the size they
        // were given.
        grid.SetSize(Axis.Horizontal, 130);
        Frames(1);
        Assert.Equal(new Vector2(100, 50), ((RectTransform)grid.Children[4]).Size);

        (layout.Constraint, layout.ConstraintCount, layout.StartCorner, layout.StartAxis) = (GridConstraint.Rows, 2, GridCorner.LowerRight, Axis.Vertical);
        layout.Enabled = true;
        Layouts.ForceRebuild(grid);
        var places = grid.Children.Select(cell => (cell.LocalPosition.X, cell.LocalPosition.Y)).ToArray();
        // Filling starts at the lower right and goes upwards: the second cell stands above the
        // first, and with two rows the third begins a new column to the left.
        Assert.True(places[0].X == places[1].X && places[1].Y > places[0].Y && places[2].X < places[0].X && places[2].Y == places[0].Y);
    }

    [Fact]
    public void ColumnsTakeTheShortestFirstAndFoldWhenThereIsNoRoom()
    {
        var page = Make("page", null, new Vector2(640, 0));
        var layout = page.Object.Add<ColumnsLayout>();
        (layout.ColumnWidth, layout.Spacing, layout.ExpandWidth) = (300, new Vector2(40, 10), true);
        page.Object.Add<SizeFitter>().Height = SizeFit.Preferred;
        foreach (var height in (int[])[200, 50, 60, 30]) Make("panel", page, new Vector2(100, height));

        Frames(1);
        // Two columns need 300 + 40 + 300 = 640 and just fit. The second holds less than the first
        // throughout, so the last three panels stack there, at 0, 60 and 130.
        Assert.Equal((200, "0 0 300, 340 0 300, 340 60 300, 340 130 300"), (page.Size.Y, Corners()));

        page.SetSize(Axis.Horizontal, 600);
        Frames(1);
        // At 600 only one column fits, and it takes the full width: 200 + 50 + 60 + 30 and three
        // gaps of 10 make 370.
        Assert.Equal((370, "0 0 600, 0 210 600, 0 270 600, 0 340 600"), (page.Size.Y, Corners()));

        page.SetSize(Axis.Horizontal, 640);
        page.Children.OfType<RectTransform>().ElementAt(2).Object.Add<LayoutElement>().MinWidth = 301;
        Frames(1);
        // A panel that needs 301 is too wide for a column, so it spans the page below the tallest
        // column, at 200 + 10. The next one begins under it at 280.
        Assert.Equal((310, "0 0 300, 340 0 300, 0 210 640, 0 280 300"), (page.Size.Y, Corners()));

        // Gives each child's upper left corner, counted right and down from the page's own, and
        // then its width.
        string Corners() => string.Join(", ", page.Children.Cast<RectTransform>().Select(child =>
            $"{child.LocalPosition.X + child.Rect.X - page.Rect.X} {page.Rect.Max.Y - child.LocalPosition.Y - child.Rect.Max.Y} {child.Size.X}"));
    }

    /// <summary>
    /// Gives left and right edges from the row's left edge, and the height. Inactive children are
    /// listed as well.
    /// </summary>
    private static string Spans(RectTransform row)
    {
        var shown = row.Children.Cast<RectTransform>().Where(child => child.Object.Name is "own size" or "asked");
        return string.Join(", ", shown.Select(child =>
            $"{child.LocalPosition.X + child.Rect.X - row.Rect.X}..{child.LocalPosition.X + child.Rect.Max.X - row.Rect.X} x {child.Size.Y}"));
    }
}
