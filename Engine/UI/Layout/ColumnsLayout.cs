using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Engine;

/// <summary>
/// Arranges children in as many equal columns as fit. Each child in turn goes below the others in the column that is still the shortest.
/// A child that needs more room than a column has takes the place of all.
/// </summary>
public sealed class ColumnsLayout : LayoutGroup
{
    private readonly List<(int Column, float Top)> _places = [];
    private readonly List<float> _bottoms = [];

    /// <summary>The least width of a column.</summary>
    [Authored]
    public float ColumnWidth { get; set => Set(ref field, value); } = 1178;

    /// <summary>Between columns, and between the children of one.</summary>
    [Authored]
    public Vector2 Spacing { get; set => Set(ref field, value); }

    /// <summary>If true, children are as wide as their column. Otherwise they stand in its middle.</summary>
    [Authored]
    public bool ExpandWidth { get; set => Set(ref field, value); }

    public override void Arrange(Axis axis)
    {
        var columns = CountColumns();
        var width = (RectTransform.Size.X - Padding.Sum.X - (columns - 1) * Spacing.X) / columns;
        if (axis == Axis.Horizontal)
        {
            // Heights may depend on widths, so only the widths are known yet, and not who stands in which column.
            if (ExpandWidth) foreach (var child in Placed) child.GiveSize(axis, RoomFor(child));
            return;
        }
        Stack(columns);
        for (var i = 0; i < Placed.Count; i++)
        {
            var (child, (column, top)) = (Placed[i], _places[i]);
            Put(child, Axis.Vertical, top, HeightOf(child));
            Put(child, Axis.Horizontal, Padding.Left + column * (width + Spacing.X) + (RoomFor(child) - child.Size.X) / 2, null);
        }

        float RoomFor(RectTransform child) => IsBroad(child) ? RectTransform.Size.X - Padding.Sum.X : width;
    }

    protected override LayoutSize MeasureChildren(Axis axis)
    {
        if (axis == Axis.Horizontal) return new LayoutSize(0, ColumnWidth + Padding.Sum.X, 1);
        var height = Stack(CountColumns());
        return new LayoutSize(height, height, -1);
    }

    private int CountColumns()
    {
        var fit = (RectTransform.Size.X - Padding.Sum.X + Spacing.X + 0.001f) / MathF.Max(ColumnWidth + Spacing.X, 0.001f);
        return Math.Clamp((int)fit, 1, Math.Max(Placed.Count(child => !IsBroad(child)), 1));
    }

    private bool IsBroad(RectTransform child) => LayoutSizes.Of(child, Axis.Horizontal).Min > ColumnWidth;

    /// <summary>Finds each child's column and upper edge, and returns the height of the whole.</summary>
    private float Stack(int columns)
    {
        _places.Clear();
        _bottoms.Clear();
        for (var i = 0; i < columns; i++) _bottoms.Add(Padding.Top);
        var lowest = Padding.Top;
        foreach (var child in Placed)
        {
            if (IsBroad(child)) Level();
            var column = 0;
            for (var i = 1; i < columns; i++)
                if (_bottoms[i] < _bottoms[column]) column = i;
            _places.Add((column, _bottoms[column]));
            lowest = MathF.Max(lowest, _bottoms[column] + HeightOf(child));
            _bottoms[column] += HeightOf(child) + Spacing.Y;
            if (IsBroad(child)) Level();
        }
        return lowest + Padding.Bottom;
    }

    /// <summary>Lets all columns go on below the longest one.</summary>
    private void Level()
    {
        var longest = _bottoms.Max();
        for (var i = 0; i < _bottoms.Count; i++) _bottoms[i] = longest;
    }

    private static float HeightOf(RectTransform child) => LayoutSizes.Of(child, Axis.Vertical).Preferred;
}
