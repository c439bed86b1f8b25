using System;
using System.Linq;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.UIManagement.Fly;
using Workbench;

namespace Bench;

/// <summary>The gameplay screen in the running game, at rest and with rewards in flight. The GPU's work is left out.</summary>
internal static class HudBench
{
    // A flight lasts about this many frames before its first flyer lands.
    private const int FlightFrames = 80;

    public static void Run()
    {
        using var game = new GameRun();
        Driver.Play("everything open");
        Window.Open("Bench", 1280, 720, visible: false);
        Window.FrameRate = 0;
        Window.Draws = true;
        Driver.HoldKey(Key.S, 0.1f);
        Gl.Silence();

        var money = new ItemContainer(new ItemId("cur-money"), 250);
        var reward = new UIFlyItemDto(money, Driver.PlayerPawn.Transform, new UIFlySettings(autoConfirm: true));
        var costs = Enumerable.Range(0, 15).Select(_ =>
        {
            Driver.Seconds(1);
            var atRest = Benches.Measure(Step, FlightFrames);
            var start = Benches.Once(() => Driver.Get<UIFly>().Run([.. Enumerable.Repeat(reward, 10)]));
            var inFlight = Benches.Measure(Step, FlightFrames);
            return (Start: start / 10, Frame: inFlight - atRest);
        }).ToArray();
        Benches.Print("ten rewards of ten flyers each, added to a frame", costs.Select(cost => cost.Frame).Order().ElementAt(costs.Length / 2), "ms", 0.5);
        Benches.Print("starting one of them", costs.Select(cost => cost.Start).Order().ElementAt(costs.Length / 2), "ms", 0.5);

        Driver.Seconds(3);
        var garbage = Enumerable.Range(0, 600).Select(_ => GarbageOfAFrame()).ToArray();

        // A safe counts up and the play time is stored once a second, and the server is asked for a sign of life every five.
        Benches.Print("garbage of the quiet screen between the clocks' ticks", garbage.Order().ElementAt(garbage.Length * 9 / 10), "bytes", 0);
        Benches.Print("garbage of a second, with those ticks", garbage.Sum() / 10.0, "bytes", 2000);
        Gl.Load();
        Window.Close();
    }

    private static long GarbageOfAFrame()
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        Step();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    private static void Step() => FrameLoop.Step(1 / 60f);
}
