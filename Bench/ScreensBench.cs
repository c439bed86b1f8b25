using Engine;
using Tarnwick.UIManagement;
using Workbench;

namespace Bench;

/// <summary>
/// The first opening of the screens that can be opened from anywhere. The graphics card's work is left out. After a change of
/// content, the first run also draws the pictures, which later ones find in the cache.
/// </summary>
internal static class ScreensBench
{
    private static readonly string[] Screens = ["Inventory", "Settings", "Shop", "BattlePass", "CampaignShop"];

    public static void Run()
    {
        using var game = new GameRun();
        Driver.Play("everything open");
        Benches.OpenSilentWindow();
        var screens = Driver.Get<ScreenManager>();
        foreach (var screen in Screens)
        {
            screens.Load<UIScreen>(screen);
            Driver.Seconds(1);
            Benches.TimeFirst($"opening {screen}", 100, () =>
            {
                screens.Open<UIScreen>(screen, animate: true);
                FrameLoop.Step(1 / 60f);
            });
            Driver.Seconds(1);
            screens.OpenPrevious(animate: false);
            Driver.Seconds(0.5f);
        }
        Gl.Load();
    }
}
