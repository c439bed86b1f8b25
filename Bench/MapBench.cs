using System.Threading;
using Engine;
using Tarnwick.Worlds;
using Workbench;

namespace Bench;

/// <summary>The city map in the running game, with a riot and a mission counting down. The GPU's work is left out.</summary>
internal static class MapBench
{
    public static void Run()
    {
        using var game = new GameRun();
        Driver.Play("half the city; mission city-0-dis-1 left=170; riot city-0-dis-3 left=5000");
        Window.Open("Bench", 1280, 720, visible: false);
        Window.FrameRate = 0;

        // The map is drawn once before, since its first frame builds more than the later ones. The town is never drawn.
        Window.Draws = false;
        Driver.OpenMap();
        DrawOnce();
        Driver.ClickDistrict("MarketHill");
        Driver.Seconds(1);
        DrawOnce();
        var manager = Driver.Get<WorldManager>();
        manager.CloseImmediately();
        manager.OnOpenComplete += () => Window.Draws = true;
        Gl.Silence();

        // The cover's animations last as long on every machine. Slow frames add to them.
        var seconds = 0.0;
        var opening = manager.OpenAsync(new WorldManagerOpenRequest(Refresh: true), CancellationToken.None);
        while (!opening.IsCompleted) seconds += FrameSeconds();
        Benches.Print("from the click until the map takes input", seconds, "s", 1);

        Driver.Seconds(3);
        Benches.Print("a frame of the whole city", Benches.Measure(Step, 200), "ms", 2);
        Driver.ClickDistrict("MarketHill");
        Driver.Seconds(2);
        Benches.Print("a frame with a selected district", Benches.Measure(Step, 200), "ms", 2);
        Gl.Load();
        Window.Close();
    }

    private static void DrawOnce()
    {
        Window.Draws = true;
        Step();
        Window.Draws = false;
    }

    private static double FrameSeconds() => double.Max(Benches.Once(() => Driver.Frames(1)) / 1000, 1 / 60.0);

    private static void Step() => FrameLoop.Step(1 / 60f);
}
