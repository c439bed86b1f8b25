using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Gallery;
using Tarnwick.Core;
using Tarnwick.UIManagement.InfiniteScroll;

namespace Bench;

/// <summary>A whole screen of interface: counters, tabs, buttons and a grid of 1,000 cells.</summary>
internal static class CanvasBench
{
    private const float Frame = 1 / 60f;

    public static void Run()
    {
        App.Begin();
        GameStart.Prepare();
        ContentTypes.Add(typeof(Entry).Assembly);
        Window.Open("Bench", 1280, 720, false);
        Window.FrameRate = 0;
        new Storage().Show();
        for (var i = 0; i < 60; i++) FrameLoop.Step(Frame);

        Gpu.DrawCalls = 0;
        FrameLoop.Step(Frame);
        Benches.Print("draw calls", Gpu.DrawCalls, "", 60);
        // With a frame between each two, or a card made of software would draw while it is being told.
        Benches.Print("telling the card about a quiet screen", Times(60, CanvasRenderer.DrawOverlays, static () => FrameLoop.Step(Frame))[30], "ms", 1);

        // What follows is all but the card's work.
        Window.Draws = false;
        Benches.Time("quiet frame", 1, static () => FrameLoop.Step(Frame));
        Benches.Bytes("garbage of a quiet frame", 0, static () => FrameLoop.Step(Frame));
        var grid = SceneObject.FindByName("Grid")!.Get<GridScrollView>()!;
        var label = grid.Object.GetInChildren<Label>()!;
        var count = 0;
        Benches.Time("frame in which one number changes", 1, () =>
        {
            label.Text = (count++ % 2 == 0) ? "18" : "19";
            FrameLoop.Step(Frame);
        });
        var scroll = Times(700, static () => FrameLoop.Step(Frame), () => grid.ScrollRect.Content!.AnchoredPosition += new Vector2(0, 60));
        Benches.Print("frame of a fast scroll through all cells", scroll[350], "ms", 1);
        Benches.Print("the slowest of a hundred such frames", scroll[693], "ms", 4);
        App.End();
        Window.Close();
    }

    /// <summary>Milliseconds of each run, the shortest first.</summary>
    private static List<double> Times(int runs, Action work, Action before)
    {
        var times = new List<double>();
        for (var i = 0; i < runs; i++)
        {
            before();
            times.Add(Benches.Once(work));
        }
        times.Sort();
        return times;
    }
}
