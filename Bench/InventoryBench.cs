using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Screens.Inventories;
using Workbench;

namespace Bench;

/// <summary>
/// The inventory screen of a player who owns 500 pieces of gear. The graphics card's work is left out. After a change of
/// content, the first run also draws the pictures, which later ones find in the cache.
/// </summary>
internal static class InventoryBench
{
    private const int Pieces = 500;

    private static readonly string[] Sets = ["street", "guard"];
    private static readonly string[] Slots = ["head", "torso", "legs", "hands", "feet"];
    private static readonly string[] Rarities = ["common", "rare", "epic"];

    public static void Run()
    {
        using var game = new GameRun();
        Driver.Play(
            string.Join(";", Enumerable.Range(0, Pieces).Select(i => $"gear eq-{Sets[i % 2]}-{Slots[i % 5]} rarity={Rarities[i % 3]} level={i % 7 + 1}")));
        Benches.OpenSilentWindow();
        var screens = Driver.Get<ScreenManager>();
        Benches.Print("opening it for the first time", TimeOpening(screens), "ms", 100);
        var grid = Driver.Find<ScrollView>("Gear/Grid");
        var frame = 0;
        Benches.Time("a frame while it scrolls", 1, () =>
        {
            grid.Content!.AnchoredPosition = new Vector2(0, 40 * frame++);
            Step();
        }, 501);
        screens.OpenPrevious(animate: false);
        Step();
        Benches.Print("opening it again", TimeOpening(screens), "ms", 100);
        Gl.Load();
    }

    private static double TimeOpening(ScreenManager screens) => Benches.Once(() =>
    {
        screens.Open<InventoryScreen>(animate: true);
        Step();
    });

    private static void Step() => FrameLoop.Step(1 / 60f);
}
