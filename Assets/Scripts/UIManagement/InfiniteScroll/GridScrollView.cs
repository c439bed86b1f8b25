using System;
using System.Numerics;
using Engine;
using Tarnwick.UIManagement.InfiniteScroll.Interfaces;

namespace Tarnwick.UIManagement.InfiniteScroll;

/// <summary>
/// Shows a list of any length on a scroll view with only as many cells as can be seen. First add a handler to
/// <see cref="FillItem"/>, then ask <see cref="GetOptimizedGridSize"/> for the number of cells, then hand them to
/// <see cref="Init"/>.
/// </summary>
[Order(201)] // after the scroll view has moved
public sealed class GridScrollView : CanvasComponent
{
    public enum Direction
    {
        Horizontal = 0,
        Vertical = 1,
    }

    [Authored] private Direction direction = Direction.Vertical;
    [Authored(Required = true)] private GridLayout grid = null!;
    [Authored(Required = true)] private ScrollView scrollRect = null!;
    private IGridScrollView? _view;
    private float? _ownGap;

    /// <summary>Shows in a cell what its id stands for. The view takes the handlers when it is first used.</summary>
    public Action<IScrollElement>? FillItem { get; set; }

    public ScrollView ScrollRect => scrollRect;

    public IGridScrollView CurrentView
    {
        get
        {
            if (_view is not null) return _view;
            var context = new GridCreationContext(grid, scrollRect, FillItem);
            return _view = direction == Direction.Vertical ? new VerticalGridScrollView(context) : new HorizontalGridScrollView(context);
        }
    }

    public void Init(GridBuildContext buildContext)
    {
        var content = scrollRect.Content!;
        foreach (var element in buildContext.ScrollElements)
        {
            if (element.RectTransform.Parent == content) continue;
            element.RectTransform.SetParent(content, false);
            element.RectTransform.LocalScale = Vector3.One;
        }
        content.AnchoredPosition = Vector2.Zero;
        CurrentView.Initialize(buildContext);
    }

    public (int X, int Y) GetVisibleGridSize() => CurrentView.VisibleGridSize;

    public (int X, int Y) GetFullGridSize(int amountOfItems) => CurrentView.GetFullGridSize(amountOfItems);

    public (int X, int Y) GetOptimizedGridSize(int amountOfItems) => CurrentView.GetOptimizedGridSize(amountOfItems);

    public void GoToStart() => CurrentView.GoToStart();

    public void RebuildVisibleGrid() => CurrentView.RebuildVisibleGrid();

    /// <summary>Brings the rows a little closer together or further apart, so that a whole one ends the view. Call it before the view is used.</summary>
    /// <param name="fit">If false, the rows stand as the layout says.</param>
    public void FitRows(bool fit)
    {
        var gap = _ownGap ??= grid.Spacing.Y;
        if (fit)
        {
            var room = scrollRect.View.Size.Y - grid.Padding.Top;
            var rows = (int)(room / (grid.CellSize.Y + gap / 2));
            if (rows > 1) gap = room / rows - grid.CellSize.Y;
        }
        grid.Spacing = grid.Spacing with { Y = gap };
    }

    /// <summary>Lets the view go; the next use measures anew.</summary>
    public void Stop() => _view = null;

    /// <summary>Brings the cells to where the view has been scrolled. It is called each frame.</summary>
    public void MoveCells() => _view?.UpdateScroll();

    protected override void LateUpdating() => MoveCells();
}
