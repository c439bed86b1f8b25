/*
 * Checks that adverts pause the game, answer their caller and give the game back. The constructor
 * signs in, waits for the gameplay screen and notes the start and end events in a list, to which
 * Show adds its own answers. AssertHeard then compares the order of all of them, and Adverts plays
 * the player's part.
 */
using System.Collections.Generic;
using Engine;
using Tarnwick.Ads;
using Tarnwick.Players;
using Tarnwick.Shop;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.Tests.Ads;

public sealed class AdsManagerTests : PlayTest
{
    private readonly List<string> _heard = [];
    private readonly AdsManager _ads;
    private readonly ScreenManager _screens;

    public AdsManagerTests()
    {
        SignIn();
        (_ads, _screens) = (Container("Game")!.Get<AdsManager>(), Container("Game")!.Get<ScreenManager>());
        RunUntil(() => _screens.Active is GameplayScreen, "the gameplay screen");
        _ads.OnAdStarted += () => _heard.Add("started");
        _ads.OnAdEnded += () => _heard.Add("ended");
    }

    private static bool InSight => Get<PlayerPlaceService>().InSight;

    [Fact]
    public void ARewardedAdvertPausesTheGameAndAnswersExactlyOnceHoweverItEnds()
    {
        Show();
        RunUntil(() => Adverts.Showing, "the advert");
        Assert.Equal((0, false), (Time.Scale, InSight));
        Assert.IsType<GameplayScreen>(_screens.Active);
        // A second request while an advert is showing gets "unavailable" at once and doesn't
        // disturb the first, whose reward still comes before the end.
        Show();
        Adverts.Watch();
        AssertHeard("started", "unavailable", "True", "ended");

        Show();
        Assert.True(_screens.TryGet<FakeAdsScreen>(out var screen));
        // Without a finished advert there is no Decline button, however many of these frames pass.
        Frames(240);
        Assert.Equal((false, null), (screen.Watched, Shown("Interstitial/Decline")));
        // Closing the screen too early counts as not watched: the caller gets one False, and the
        // game goes on.
        screen.Object.SetActive(false);
        AssertHeard("started", "False", "ended");

        Show();
        // Once the advert has been watched to its end, declining still answers True.
        Adverts.Watch(button: "Decline");
        AssertHeard("started", "True", "ended");
    }

    [Fact]
    public void AdBreaksComeOnlyWhenSwitchedOnAndEndWithTheNoAdsOffer()
    {
        Frames(60, seconds: 1);
        Assert.True(_screens.Active!.Popups.Empty);

        _ads.Enable();
        // The break must not come within these 43 steps after the switch; the smaller steps below
        // then catch it while its popup is still open.
        Frames(43, seconds: 1);
        Assert.True(_screens.Active.Popups.Empty);
        RunUntil(() => Adverts.Showing, "the ad break", seconds: 0.2f);
        Assert.Single(_screens.Active.Popups.Active, popup => popup is AdBreakPopup);
        Adverts.Watch();
        RunUntil(() => _screens.Active.Popups.Empty && Time.Scale == 1, "play to go on");

        // After the purchase another 60 steps bring no second advert, so the list holds one start
        // and one end. A break has no caller to reward, hence no "True".
        Container("Game")!.Get<ShopManager>().HandleSuccessfulPurchase("offer-no-ads");
        Frames(60, seconds: 1);
        AssertHeard("started", "ended");
    }

    private void Show() => _ads.Show(AdPlacements.ConstructionSkip, success => _heard.Add($"{success}"), () => _heard.Add("unavailable"));

    /// <summary>
    /// Besides the order it checks that time runs and the player is in sight again. Clearing the
    /// list makes the next call cover just what follows.
    /// </summary>
    private void AssertHeard(params string[] expected)
    {
        Assert.Equal(expected, _heard);
        Assert.Equal((1, true), (Time.Scale, InSight));
        _heard.Clear();
    }
}
