using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Tarnwick.UIManagement.InfiniteScroll;
using Tarnwick.UIManagement.Items.Modules;

namespace Tarnwick.UIManagement.Items;

/// <summary>
/// A scrolling grid of item cells for a list of any length. It takes one page of cells from the pool, fills the rest of that page with
/// empty cells, and gives the cells back when it is hidden.
/// </summary>
public sealed class ItemGrid : CanvasComponent
{
    private readonly List<ItemElement> _cells = [];
    private UIFactory _factory = null!;
    private CanvasScaler? _scaler;
    private Action<ItemElement, int>? _fill;
    private Action<ItemElement, int>? _click;
    private int _count;

    [Authored(Required = true)] private GridScrollView gridScrollView = null!;

    /// <summary>When false, the grid ends with the last row of items.</summary>
    [Authored] private bool fillPage = true;

    public void Construct(UIFactory factory) => _factory = factory;

    /// <summary>Starts at the top. Both callbacks get a cell and the index of its item, and are never called for empty cells.</summary>
    /// <param name="click">Without it, a cell shows the details of its item.</param>
    public void Show(int count, Action<ItemElement, int> fill, Action<ItemElement, int>? click = null)
    {
        (_count, _fill, _click) = (count, fill, click);
        gridScrollView.ScrollRect.Velocity = Vector2.Zero;
        Build();
    }

    /// <summary>Fills the visible cells again, for a list whose length is the same.</summary>
    public void Refresh() => gridScrollView.RebuildVisibleGrid();

    public void Refresh(ItemElement cell) => Fill(cell);

    /// <summary>Shows a list whose length has changed, and keeps the scroll position as far as the list allows.</summary>
    public void Refresh(int count)
    {
        _count = count;
        BuildInPlace();
    }

    protected override void Enabling()
    {
        _scaler = Object.GetInParents<CanvasScaler>();
        _scaler?.OnResized += BuildInPlace;
    }

    protected override void Disabling()
    {
        _scaler?.OnResized -= BuildInPlace;
        _fill = null;
        gridScrollView.Stop();
        SetCellCount(0);
    }

    private void BuildInPlace()
    {
        if (_fill is null) return;
        var scroll = gridScrollView.ScrollRect;
        var place = scroll.Content!.AnchoredPosition;
        Build();
        var lowest = MathF.Max(scroll.Content.Size.Y - scroll.Viewport!.Size.Y, 0);
        scroll.Content.AnchoredPosition = place with { Y = Math.Clamp(place.Y, 0, lowest) };
        gridScrollView.CurrentView.UpdateScroll();
    }

    private void Build()
    {
        // The view measures its viewport, which has no final size yet in the frame in which a screen opens.
        Layouts.ForceRebuild(Canvas!.RectTransform);
        gridScrollView.Stop();
        gridScrollView.FillItem = element => Fill((ItemElement)element);
        gridScrollView.FitRows(fillPage && CanvasScaler.IsWide);
        var (columns, rows) = gridScrollView.GetVisibleGridSize();
        var shown = fillPage ? Math.Max(_count, columns * (rows - 2)) : _count;
        (columns, rows) = gridScrollView.GetOptimizedGridSize(shown);
        SetCellCount(columns * rows);
        gridScrollView.Init(new GridBuildContext(_cells, shown));
    }

    private void SetCellCount(int count)
    {
        while (_cells.Count > count)
        {
            _factory.ReturnItemElement(_cells[^1]);
            _cells.RemoveAt(_cells.Count - 1);
        }
        while (_cells.Count < count) _cells.Add(_factory.CreateItemElement(gridScrollView.ScrollRect.Content!));
        // Cells that stay from the last list may have been shown with or without a handler.
        foreach (var cell in _cells)
        {
            var clicks = cell.Get<ClickModule>();
            clicks.OnClick -= Click;
            if (_click is not null) clicks.OnClick += Click;
        }
    }

    private void Fill(ItemElement cell)
    {
        cell.Get<LayerModule>().Clear();
        cell.Get<OpacityModule>().ShowInstant();
        if (cell.Id < _count)
        {
            _fill!(cell, cell.Id);
            return;
        }
        cell.Get<BreadcrumbModule>().Activator.NodeName = "";
        cell.SetToEmpty();
    }

    private void Click(ItemElement cell)
    {
        if (cell.Id < _count) _click!(cell, cell.Id);
    }
}
