/*
 * Lays children out in equal cells, one axis per call. MeasureChildren turns a count of columns or
 * rows into the size to ask for, and Arrange gives each child its cell from its index in Placed.
 * Both take the grid's shape from Shape, which derives it from the constraint or from the room
 * there is, and round up part-filled lines with Lines.
 */
using System;
using System.Numerics;

namespace Engine;

public enum GridConstraint
{
    /// <summary>As many columns and rows as fit.</summary>
    Flexible = 0,
    Columns = 1,
    Rows = 2,
}

public enum GridCorner
{
    UpperLeft = 0,
    UpperRight = 1,
    LowerLeft = 2,
    LowerRight = 3,
}

/// <summary>Arranges children in a grid of equal cells.</summary>
public sealed class GridLayout : LayoutGroup
{
    [Authored]
    public Vector2 CellSize { get; set => Set(ref field, value); } = new(100, 100);

    [Authored]
    public Vector2 Spacing { get; set => Set(ref field, value); }

    [Authored]
    public GridConstraint Constraint { get; set => Set(ref field, value); }

    /// <summary>The fixed number of columns or rows.</summary>
    [Authored]
    public int ConstraintCount { get; set => Set(ref field, Math.Max(value, 1)); } = 2;

    /// <summary>The corner with the first child.</summary>
    [Authored]
    public GridCorner StartCorner { get; set => Set(ref field, value); }

    /// <summary>Whether a row or a column is filled first.</summary>
    [Authored]
    public Axis StartAxis { get; set => Set(ref field, value); }

    public override void Arrange(Axis axis)
    {
        var room = RectTransform.Size - Padding.Sum;
        var (columns, rows) = Shape(room);
        // Only occupied cells count for alignment: 3 children in a grid 4 columns wide use 3
        // columns.
        var (usedColumns, usedRows) = StartAxis == Axis.Horizontal
            ? (Math.Min(columns, Placed.Count), Lines(columns))
            : (Lines(rows), Math.Min(rows, Placed.Count));
        // Each cell brings one spacing and the last needs none, so 3 cells of 100 with spacing 10
        // take 320.
        var used = new Vector2(usedColumns, usedRows) * (CellSize + Spacing) - Spacing;
        var part = Alignment.Part();
        // Offsets count down from the top edge, so the vertical share of the free room is
        // inverted.
        var start = new Vector2(Padding.Left, Padding.Top) + (room - used) * new Vector2(part.X, 1 - part.Y);
        for (var i = 0; i < Placed.Count; i++)
        {
            var (column, row) = StartAxis == Axis.Horizontal ? (i % columns, i / columns) : (i / rows, i % rows);
            // Mirroring within the used cells keeps the block in place; a part-filled line then
            // leaves its gap at the opposite end.
            if (StartCorner is GridCorner.UpperRight or GridCorner.LowerRight) column = usedColumns - 1 - column;
            if (StartCorner is GridCorner.LowerLeft or GridCorner.LowerRight) row = usedRows - 1 - row;
            var place = start + new Vector2(column, row) * (CellSize + Spacing);
            Put(Placed[i], axis, Along(place, axis), Along(CellSize, axis));
        }
    }

    protected override LayoutSize MeasureChildren(Axis axis)
    {
        // Heights come second: by then the width is final and tells how many columns there are.
        var (columns, rows) = Shape(RectTransform.Size - Padding.Sum);
        var count = Math.Max(Placed.Count, 0);
        int least, most;
        if (axis == Axis.Horizontal)
        {
            // Without a constraint the preferred width aims at a square, so 10 children ask for 4
            // columns, while the minimum is a single column.
            most = Constraint switch
            {
                GridConstraint.Columns => ConstraintCount,
                GridConstraint.Rows => Lines(ConstraintCount),
                _ => (int)MathF.Ceiling(MathF.Sqrt(count)),
            };
            least = Constraint == GridConstraint.Flexible ? Math.Min(count, 1) : most;
        }
        else
        {
            least = most = Constraint switch
            {
                GridConstraint.Columns => Lines(ConstraintCount),
                GridConstraint.Rows => ConstraintCount,
                _ => StartAxis == Axis.Horizontal ? Lines(columns) : Math.Min(rows, count),
            };
        }
        var step = Along(CellSize + Spacing, axis);
        // Takes off the surplus spacing that the steps include. With no children this can fall
        // below zero, hence the limits below.
        var around = Along(Padding.Sum, axis) - Along(Spacing, axis);
        return new LayoutSize(Math.Max(least * step + around, 0), Math.Max(most * step + around, 0), -1);
    }

    private (int Columns, int Rows) Shape(Vector2 room)
    {
        if (Constraint == GridConstraint.Columns) return (ConstraintCount, Math.Max(Lines(ConstraintCount), 1));
        if (Constraint == GridConstraint.Rows) return (Math.Max(Lines(ConstraintCount), 1), ConstraintCount);
        // Spacing is added because the last cell needs none: a room of 320 fits (320 + 10) / 110 =
        // 3 cells. The small term absorbs rounding errors, and the lower limit of 1 keeps Arrange
        // from dividing by zero.
        var fit = (room + Spacing + new Vector2(0.001f)) / Vector2.Max(CellSize + Spacing, new Vector2(0.001f));
        return (Math.Clamp((int)fit.X, 1, 10_000), Math.Clamp((int)fit.Y, 1, 10_000));
    }

    /// <summary>
    /// Division rounded up: 7 children with 3 in a line need (7 + 2) / 3 = 3 lines. The argument
    /// must be at least 1.
    /// </summary>
    private int Lines(int inOne) => (Placed.Count + inOne - 1) / inOne;
}
