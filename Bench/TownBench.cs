using Engine;
using Workbench;

namespace Bench;

/// <summary>The last chapter, whose town has the most people in it.</summary>
internal static class TownBench
{
    private static readonly string[] Places = ["Start", "Market", "Crossroads", "ClockSquare/Fight"];

    public static void Run()
    {
        using var game = new GameRun();
        Driver.Play("chapter 7");
        Window.Open("Bench", 1280, 720, visible: false);
        Window.FrameRate = 0;
        Window.Draws = true;
        foreach (var place in Places)
        {
            Visit(place);
            using var bare = new BareStreet(WorldRenderer.FindFront(0)!);
            var (whole, drawn) = Benches.InTurns(Step, () => Window.Draw(bare.Draw));
            Benches.Print($"whole frame over the same triangles bare at {place}", whole / drawn, "times", 1.2);
        }
        // The rest is without the graphics card's work, which software may stand in for.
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
