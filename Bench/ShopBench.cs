/*
 * Times the shop's first opening, its frames while the column scrolls, and a second opening. The
 * order matters: the first figure needs a shop not opened before, and the second one needs the
 * screen left again.
 */
using System.Numerics;
using Engine;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Screens;
using Workbench;

namespace Bench;

/// <summary>The fullest tab of the shop screen. The graphics card's work is left out.</summary>
internal static class ShopBench
{
    public static void Run()
    {
        using var game = new GameRun();
        Driver.Play("everything open; offer offer-starter offer-silent offer-special");
        Benches.OpenSilentWindow();
        var screens = Driver.Get<ScreenManager>();
        Benches.Print("opening it for the first time", TimeOpening(screens), "ms", 100);
        Driver.Seconds(1);
        var column = Driver.Find<ScrollView>("Shop/*/Modules");
        var frame = 0;
        Benches.Time("a frame while it scrolls", 1, () =>
        {
            // Moves 10 units a frame from 0 to 690, then jumps back to 0.
            column.Content!.AnchoredPosition = new Vector2(0, 10 * (frame++ % 70));
            Step();
        }, 501);
        screens.OpenPrevious(animate: false);
        Step();
        Benches.Print("opening it again", TimeOpening(screens), "ms", 100);
        Gl.Load();
    }

    /// <summary>
    /// Counts the call and the frame after it, so work that opening puts off until that frame is
    /// included.
    /// </summary>
    private static double TimeOpening(ScreenManager screens) => Benches.Once(() =>
    {
        screens.Open<ShopScreen>(animate: true);
        Step();
    });

    private static void Step() => FrameLoop.Step(1 / 60f);
}
