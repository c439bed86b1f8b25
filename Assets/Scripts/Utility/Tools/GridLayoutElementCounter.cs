using System.Numerics;
using Engine;

namespace Tarnwick.Utility.Tools;

public readonly record struct GridLayoutData(int RowCount, int ColumnCount, int ElementCount);

public static class GridLayoutElementCounter
{
    /// <summary>How many cells fit. Each takes its spacing with it, the last one too.</summary>
    public static GridLayoutData Calculate(GridLayout grid, Vector2 contentSize)
    {
        var fit = (contentSize - grid.Padding.Sum) / (grid.CellSize + grid.Spacing);
        var (columns, rows) = ((int)float.Floor(fit.X), (int)float.Floor(fit.Y));
        return new GridLayoutData(rows, columns, rows * columns);
    }
}
