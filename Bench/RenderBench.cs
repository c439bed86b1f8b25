/*
 * Measures how much a whole frame costs beyond drawing the same street bare, at each quality
 * level, and then the draw calls, time and garbage of a frame. The later figures belong to the
 * highest level, which the loop leaves set. Gl.Silence comes only after the comparisons that need
 * real drawing, and Gl.Load ends it before the window closes.
 */
using System;
using System.Numerics;
using Engine;
using Tarnwick.Core;

namespace Bench;

/// <summary>The shops of the first level, as far away as the wheel allows, at each level of quality.</summary>
internal static class RenderBench
{
    private const float Frame = 1 / 60f;

    public static void Run()
    {
        App.Begin();
        Window.Open("Bench", 1280, 720, false);
        GameStart.Prepare();
        Gallery.Town.Build();
        var camera = Gallery.Town.Watch(new Vector2(24, 2), 50);
        for (var i = 0; i < 200; i++) FrameLoop.Step(Frame);

        for (var level = 0; level < Quality.LevelCount; level++)
        {
            Quality.Level = level;
            Window.FrameRate = 0;
            FrameLoop.Step(Frame);
            // Disposed at the end of each pass, so no two levels hold one at once.
            using var bare = new BareStreet(camera);
            var (whole, drawn) = Benches.InTurns(static () => FrameLoop.Step(Frame), () => Window.Draw(bare.Draw));
            Console.WriteLine($"  quality {level}: {bare.Triangles:#,0} triangles, {whole:0.0} ms a frame, {drawn:0.0} ms bare");
            Benches.Print($"quality {level}: whole frame over the same triangles bare", whole / drawn, "times", 1.3);
        }

        // Zeroed just before a single frame, so the number printed is that frame's alone.
        Window.Draw(static () => Gpu.DrawCalls = 0);
        FrameLoop.Step(Frame);
        Benches.Print("draw calls", Gpu.DrawCalls, "", 300);
        Gl.Silence();
        Benches.Time("the engine's own work for a frame", 4, static () => FrameLoop.Step(Frame));
        Benches.Bytes("garbage of a frame", 0, static () => FrameLoop.Step(Frame));
        Gl.Load();
        App.End();
        Window.Close();
    }
}
