using System.Linq;
using Engine;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.Tests.Ads;

/// <summary>Plays the player's part in the advert that the game has just started.</summary>
public static class Adverts
{
    public static bool Showing => Screen is { InterstitialActive: true };

    private static FakeAdsScreen? Screen =>
        Scenes.All.Single(scene => scene.Name == "Game").Container!.Get<ScreenManager>().TryGet<FakeAdsScreen>(out var screen) ? screen : null;

    /// <summary>Waits for the end of the advert and collects the reward.</summary>
    public static void Watch() => SitThrough().SetSuccess();

    /// <summary>Waits for the end of the advert and closes it without the reward.</summary>
    public static void Decline() => SitThrough().SetFailed();

    private static FakeAdsScreen SitThrough()
    {
        for (var frame = 0; frame < 5000 && Screen is not { AwaitsChoice: true }; frame++)
        {
            FrameLoop.Step(Showing ? 0.25f : 0.01f);
            if (!Showing) System.Threading.Thread.Sleep(1);
        }
        Assert.True(Screen is { AwaitsChoice: true }, "no advert was shown");
        return Screen!;
    }
}
