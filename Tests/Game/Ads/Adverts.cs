using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.Tests.Ads;

/// <summary>Plays the player's part in the advert that the game has just started.</summary>
public static class Adverts
{
    public static bool Showing => Screen is { InterstitialActive: true };

    private static FakeAdsScreen? Screen => Get<ScreenManager>().TryGet<FakeAdsScreen>(out var screen) ? screen : null;

    /// <summary>Waits for the end of the advert and collects the reward.</summary>
    public static void Watch(string button = "Collect")
    {
        RunUntil(() => Screen is { Watched: true }, "the end of an advert", seconds: 0.25f);
        Press($"Interstitial/{button}");
    }
}
