/*
 * Builds a grid of item cells inside a saved game that is running but paused, and times first the
 * creation of the cells, then quiet frames, then frames of a fast scroll. The cells take their
 * content from 1,000 random stacks through the grid's FillItem callback. The order matters: the
 * game must play before its screens and services can be fetched, and the grid needs its cells
 * before it can scroll.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Gallery.Views;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.InfiniteScroll;
using Tarnwick.UIManagement.Items;
using Tarnwick.UIManagement.Items.Modules;
using Workbench;
using static Workbench.Driver;

namespace Bench;

/// <summary>Scrolls a grid of 1,000 real item cells in the running game, which is paused as it is behind a screen.</summary>
internal static class CellBench
{
    private const int Count = 1000;
    private const float Frame = 1 / 60f;

    public static void Run()
    {
        using var run = new GameRun();
        // The canvas builds its meshes only with an open window. The drawing itself is the graphics card's work and is left out.
        Window.Open("Bench", 1280, 720, visible: false);
        Window.FrameRate = 0;
        Window.Draws = false;
        Play(WidgetViews.SavedGame);
        Time.Scale = 0;
        var grid = WidgetViews.Open("UI/Gallery/Storage").GetInChildren<GridScrollView>()!;
        Frames(2);
        var items = Get<Inventory>().Entity.Values.ToArray();
        var stacks = Enumerable.Range(0, Count).Select(_ => new ItemContainer(items[Rng.Range(0, items.Length)], Rng.Range(1, 20000))).ToArray();
        // The cell's Id indexes the stacks directly, so it must stay below Count, the same number
        // that Init is given.
        grid.FillItem = cell => ((ItemElement)cell).ItemContainer = stacks[cell.Id];
        var (columns, rows) = grid.GetOptimizedGridSize(Count);
        var cells = new List<ItemElement>();
        Benches.TimeFirst($"creating {columns * rows} cells", 60, () =>
        {
            while (cells.Count < columns * rows) cells.Add(CreateCell(grid));
            grid.Init(new GridBuildContext(cells, Count));
        });
        Seconds(1);

        Benches.Time("quiet frame of the game with the grid", 1, static () => FrameLoop.Step(Frame));
        var times = new List<double>();
        for (var i = 0; i < 700; i++)
        {
            // Moving the content happens outside the timer; only the frame that follows is
            // measured.
            grid.ScrollRect.Content!.AnchoredPosition += new Vector2(0, 60);
            times.Add(Benches.Once(static () => FrameLoop.Step(Frame)));
        }
        times.Sort();
        Benches.Print("mean frame of a fast scroll through 1,000 item cells", times.Average(), "ms", 1);
        // Of 700 sorted times, index 693 leaves six slower ones out, so a few stray hiccups don't
        // decide the figure.
        Benches.Print("the slowest of a hundred such frames", times[693], "ms", 4);
        Window.Close();
    }

    /// <summary>
    /// Asks for both modules while creation is being timed, so that whatever their first lookup
    /// costs is not counted as scrolling.
    /// </summary>
    private static ItemElement CreateCell(GridScrollView grid)
    {
        var cell = Get<UIFactory>().CreateItemElement(grid.ScrollRect.Content);
        cell.Get<StarModule>();
        cell.Get<TitleModule>();
        return cell;
    }
}
