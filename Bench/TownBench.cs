using Engine;
using Workbench;

namespace Bench;

/// <summary>The last chapter, whose town has the most people in it. The GPU's work is left out.</summary>
internal static class TownBench
{
    private static readonly string[] Places = ["Start", "Market", "Crossroads", "ClockSquare/Fight"];

    public static void Run()
    {
        using var game = new GameRun();
        Driver.Play("chapter 7");
        Window.Open("Bench", 720, 1280, visible: false);
        Window.FrameRate = 0;
        Window.Draws = true;
        foreach (var place in Places) Visit(place);
        Gl.Silence();
        foreach (var place in Places)
        {
            Visit(place);
            Benches.Time($"a frame's own work at {place}", 2, Step);
        }
        Gl.Load();
        Window.Close();
    }

    private static void Visit(string place)
    {
        Driver.Teleport($"Places/{place}");
        for (var i = 0; i < 30; i++) Step();
    }

    private static void Step() => FrameLoop.Step(1 / 60f);
}
