using System;
using System.Collections.Generic;
using System.Numerics;
using Corvane.Utility;
using Engine;
using Tarnwick.UIManagement.InfiniteScroll.Interfaces;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.InfiniteScroll;

/// <summary>
/// The lines of a grid that lie across the way of scrolling. There are as many as the view holds and two to spare; one
/// that is well out of view goes to the other end and shows what belongs there.
/// </summary>
public abstract class LineScrollView : IGridScrollView
{
    private readonly GridCreationContext _context;
    private readonly Axis _way;
    private readonly List<IScrollElement[]> _lines = [];
    private readonly int _cellsInLine;
    private int _visibleLines;
    private int _lineCount;
    private int _firstLine;

    /// <param name="fixedLine">The constraint that tells how many cells a line has.</param>
    protected LineScrollView(GridCreationContext context, Axis way, GridConstraint fixedLine)
    {
        (_context, _way) = (context, way);
        var view = context.ScrollRect.View.Size;
        _visibleLines = (int)MathF.Ceiling(Along(view) / Step) + 2;
        var room = view + Grid.Spacing - Grid.Padding.Sum;
        if (Grid.Constraint == fixedLine) _cellsInLine = Grid.ConstraintCount;
        else if (Grid.Constraint == GridConstraint.Flexible) _cellsInLine = Math.Max(1, (int)(Across(room) / Across(Grid.CellSize + Grid.Spacing)));
        else Log.Error(
            $"ERROR: Fixed{(way == Axis.Vertical ? "RowCount with Vertical" : "ColumnCount with Horizontal")}ScrollView behaviour is not implemented!");
    }

    public bool Initialized { get; private set; }

    public (int X, int Y) VisibleGridSize => Size(_visibleLines);

    private GridLayout Grid => _context.Grid;

    private RectTransform Content => _context.ScrollRect.Content!;

    /// <summary>From one line to the next.</summary>
    private float Step => Along(Grid.CellSize + Grid.Spacing);

    public (int X, int Y) GetFullGridSize(int amountOfItems) => Size(CountLines(amountOfItems));

    public (int X, int Y) GetOptimizedGridSize(int amountOfItems) => Size(Math.Min(CountLines(amountOfItems), _visibleLines));

    public void Initialize(GridBuildContext context)
    {
        _lineCount = CountLines(context.AmountOfItemsToShow);
        _visibleLines = Math.Min(_visibleLines, _lineCount);
        var view = _context.ScrollRect.View.Size;
        Content.SetSize(Axis.Horizontal, _way == Axis.Horizontal ? Step * _lineCount + Grid.Padding.Sum.X : view.X);
        Content.SetSize(Axis.Vertical, _way == Axis.Vertical ? Step * _lineCount + Grid.Padding.Sum.Y : view.Y);
        _firstLine = 0;
        // The layout places the cells this once; from here on they are moved by the line.
        Grid.Rebuild();
        for (var i = 0; i < _visibleLines; i++)
        {
            var line = new IScrollElement[_cellsInLine];
            for (var cell = 0; cell < _cellsInLine; cell++) line[cell] = context.ScrollElements[i * _cellsInLine + cell];
            _lines.Add(line);
            Fill(line, i);
        }
        Initialized = true;
    }

    public void UpdateScroll()
    {
        if (!Initialized || _lines.Count == 0 || _cellsInLine == 0) return;
        var spare = Along(Grid.CellSize + Grid.Spacing * 2);
        var half = Along(Grid.CellSize) / 2;
        while (_firstLine + _lines.Count < _lineCount && ViewEdge(0) - (Place(_lines[0]) + half) > spare)
            Move(0, _lines.Count - 1, Step, _firstLine++ + _lines.Count);
        while (_firstLine > 0 && Place(_lines[^1]) - half - ViewEdge(1) > spare)
            Move(_lines.Count - 1, 0, -Step, --_firstLine);
    }

    public void GoToStart()
    {
        Content.AnchoredPosition = Vector2.Zero;
        UpdateScroll();
    }

    public void RebuildVisibleGrid()
    {
        foreach (var line in _lines)
            foreach (var cell in line) _context.FillItem.TryInvoke(cell);
    }

    private void Move(int from, int to, float step, int number)
    {
        var line = _lines[from];
        var place = Place(_lines[to]) + step;
        _lines.RemoveAt(from);
        _lines.Insert(to, line);
        var by = place - Place(line);
        foreach (var cell in line) cell.RectTransform.LocalPosition += _way == Axis.Horizontal ? new Vector3(by, 0, 0) : new Vector3(0, -by, 0);
        Fill(line, number);
    }

    private void Fill(IScrollElement[] line, int number)
    {
        for (var i = 0; i < line.Length; i++)
        {
            line[i].Id = number * _cellsInLine + i;
            _context.FillItem.TryInvoke(line[i]);
        }
    }

    /// <summary>The middle of a line on the way from the start of the content, which leads right or down.</summary>
    private float Place(IScrollElement[] line)
    {
        var cell = line[0].RectTransform;
        var middle = new Vector2(cell.LocalPosition.X, cell.LocalPosition.Y) + cell.Rect.Center;
        return _way == Axis.Horizontal ? middle.X : -middle.Y;
    }

    /// <summary>Where the view begins (0) or ends (1), on the same way.</summary>
    private float ViewEdge(int end)
    {
        var view = _context.ScrollRect.View;
        var corner = _way == Axis.Horizontal ? view.Rect.Min + view.Size * end : view.Rect.Max - view.Size * end;
        var place = Content.ToLocalPoint(view.ToWorldPoint(new Vector3(corner, 0)));
        return _way == Axis.Horizontal ? place.X : -place.Y;
    }

    private int CountLines(int items) => _cellsInLine == 0 ? 1 : Math.Max(1, (items + _cellsInLine - 1) / _cellsInLine);

    private (int X, int Y) Size(int lines) => _way == Axis.Vertical ? (_cellsInLine, lines) : (lines, _cellsInLine);

    private float Along(Vector2 value) => _way == Axis.Horizontal ? value.X : value.Y;

    private float Across(Vector2 value) => _way == Axis.Horizontal ? value.Y : value.X;
}

/// <summary>Rows, one below the other.</summary>
public sealed class VerticalGridScrollView(GridCreationContext context) : LineScrollView(context, Axis.Vertical, GridConstraint.Columns);

/// <summary>Columns, one beside the other.</summary>
public sealed class HorizontalGridScrollView(GridCreationContext context) : LineScrollView(context, Axis.Horizontal, GridConstraint.Rows);
