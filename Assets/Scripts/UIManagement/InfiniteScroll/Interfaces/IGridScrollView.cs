namespace Tarnwick.UIManagement.InfiniteScroll.Interfaces;

/// <summary>A grid that shows any number of things with few cells. Sizes are columns and rows.</summary>
public interface IGridScrollView
{
    bool Initialized { get; }

    (int X, int Y) VisibleGridSize { get; }

    (int X, int Y) GetFullGridSize(int amountOfItems);

    /// <summary>How many cells it needs for that many things.</summary>
    (int X, int Y) GetOptimizedGridSize(int amountOfItems);

    void Initialize(GridBuildContext context);

    /// <summary>Moves lines that left the view to its other end.</summary>
    void UpdateScroll();

    void GoToStart();

    /// <summary>Has every cell filled anew where it is.</summary>
    void RebuildVisibleGrid();
}
