using System;
using System.Numerics;

namespace Engine;

/// <summary>
/// Where its rectangle stands in a wide window. In a tall one, and while this is disabled, the rectangle's own attributes count. What
/// isn't given here is the same in both.
/// </summary>
public sealed class WidePlace : CanvasComponent
{
    private (Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Pivot, Vector2 Position, Vector2 Size)? _tallPlace;
    private Vector2 _tallCells;

    [Authored]
    public Anchors? Anchors { get; set; }

    [Authored]
    public Vector2? Position { get; set; }

    [Authored]
    public Vector2? Size { get; set; }

    /// <summary>The size of each cell, if the rectangle is a grid.</summary>
    [Authored]
    public Vector2? CellSize { get; set; }

    private GridLayout Grid => Get<GridLayout>() ?? throw new InvalidOperationException($"{Object.Name} has a cell size for wide windows, but no GridLayout.");

    /// <summary>Puts the rectangle where it belongs in the window's present shape.</summary>
    internal void Follow()
    {
        var wide = Enabled && CanvasScaler.IsWide && Object.GetInParents<CanvasScaler>() is not null;
        if (wide == _tallPlace.HasValue) return;
        var rect = RectTransform;
        if (_tallPlace is { } tall)
        {
            if (CellSize is not null) Grid.CellSize = _tallCells;
            _tallPlace = null;
            // The rest may have moved meanwhile, such as a panel that slides.
            if (Anchors.HasValue) (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (tall.AnchorMin, tall.AnchorMax, tall.Pivot);
            if (Anchors.HasValue || Size.HasValue) rect.SizeDelta = tall.Size;
            if (Anchors.HasValue || Position.HasValue) rect.AnchoredPosition = tall.Position;
            return;
        }
        _tallPlace = (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.AnchoredPosition, rect.SizeDelta);
        if (Anchors is { } given) rect.Anchors = given;
        if (Size is { } extent) rect.SizeDelta = extent;
        if (Position is { } offset) rect.AnchoredPosition = offset;
        if (CellSize is { } cell) (_tallCells, Grid.CellSize) = (Grid.CellSize, cell);
    }

    // This is early enough for components that remember where they stand when they wake.
    protected internal override void Waking() => Follow();

    protected internal override void Enabling() => Follow();

    // Whatever is only hidden stays where it is.
    protected internal override void Disabling()
    {
        if (!Enabled) Follow();
    }
}
