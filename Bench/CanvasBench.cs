using System;
using System.Numerics;
using Engine;
using Gallery;
using Tarnwick.UIManagement.InfiniteScroll;

namespace Bench;

/// <summary>A whole screen of interface: counters, tabs, buttons and a grid of 1,000 cells.</summary>
internal static class CanvasBench
{
    private const float Frame = 1 / 60f;

    public static void Run()
    {
        App.Begin();
        ContentTypes.Add(typeof(Entry).Assembly);
        Window.Open("Bench", 720, 1280, false);
        Window.FrameRate = 0;
        new Storage().Show();
        for (var i = 0; i < 60; i++) FrameLoop.Step(Frame);

        Gpu.DrawCalls = 0;
        FrameLoop.Step(Frame);
        Benches.Print("draw calls", Gpu.DrawCalls, "", 60);
        Benches.Time("telling the card about a quiet screen", 1, CanvasRenderer.DrawOverlays);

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
        Benches.Time("frame of a fast scroll", 1, () =>
        {
            grid.ScrollRect.Content!.AnchoredPosition += new Vector2(0, 60);
            FrameLoop.Step(Frame);
        });
        App.End();
        Window.Close();
    }
}
