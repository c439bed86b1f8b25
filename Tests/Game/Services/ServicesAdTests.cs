/*
 * Checks when adverts may be shown, how failed loads are repeated and what the callers of Show are
 * told. Each test starts the services with a configuration document, moves time on with Pass and
 * plays the adverts through the fake units of Phone. EndProgram followed by Start makes a second
 * run that keeps the stored preferences. The callbacks of Show collect in _answers, so their order
 * and number are checked together.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Ads;
using Tarnwick.Core;

namespace Tarnwick.Tests.Services;

public sealed class ServicesAdTests : ServicesTest
{
    private const string Break = AdPlacements.GameplayBreak;
    private const string Units = "'ad_internals':{'interstitial_id':'i','rewarded_id':'r','banner_id':'b'}";

    private readonly MobileAdsService _service = new(new PlexoraLogger());
    private readonly List<bool> _answers = [];

    [Fact]
    public void InterstitialsKeepTheirDistances()
    {
        const string document = "{" + Units + ",'ad_config':{'after_first_start':60,'between_interstitial_array':[20,40]}}";
        Start(document);
        // The first wait counts from the start and the others from the advert before. The array
        // supplies 20 and 40, and once it is used up the general distance of 35 applies.
        foreach (var wait in (int[])[60, 20, 40, 35])
        {
            AssertDueAfter(wait);
            _service.Show(Break, _answers.Add);
            Phone.Interstitial.PlayToTheEnd();
        }
        // A rewarded advert starts a wait of its own, 45 seconds. The 100 seconds at time scale 0
        // must not count towards it, or the advert would be due at once.
        WatchRewarded();
        Time.Scale = 0;
        Pass(100);
        Time.Scale = 1;
        AssertDueAfter(45);
        Assert.Equal([true, true, true, true, true], _answers);

        EndProgram();
        Start(document);
        // The second run is no longer a first start, so 30 applies and not the 60 of
        // after_first_start.
        AssertDueAfter(30);
    }

    [Fact]
    public void FailedLoadsAreRepeatedAtGrowingDistances()
    {
        Phone.Interstitial.Fills = false;
        Start("{" + Units + "}");
        Pass(180);
        var times = Phone.Interstitial.LoadTimes;
        // Pairs each load with the one before it. The distances grow by 5 up to 35 and then stay:
        // together they make 175 seconds, so the next attempt falls outside the 180 that passed.
        Assert.Equal([5, 10, 15, 20, 25, 30, 35, 35], times.Skip(1).Zip(times, (next, last) => Math.Round(next - last)));
        Assert.Contains("\"waterfall_info_latency\":80", Sent("int_not_loaded")[0].Context);
        Assert.Contains("\"error_code\":\"204\"", Sent("waterfall_info_int_not_loaded")[0].Context);

        // With nothing loaded the caller is still answered true, so the game can go on, and the
        // miss is reported as an event.
        _service.Show(Break, _answers.Add);
        Assert.Equal([true], _answers);
        Assert.Single(Sent("int_nofill"));
    }

    [Fact]
    public void ARewardedAdvertAnswersOnceAndOnlyTheRewardCounts()
    {
        // Asked before the start, the service answers false at once. This is the first of the four
        // answers compared at the end.
        _service.Show(AdPlacements.ConstructionSkip, _answers.Add);
        Start("{" + Units + ",'ads_placements':[{'placement':'rew_station_tool_skip','status':'off'}]}");
        Assert.Equal((false, false), (_service.Available(AdPlacements.StationToolSkip), _service.Available("unknown")));
        // From here on interstitials are off but rewarded adverts are not, which the last line
        // checks after enough time for both.
        Plexora.NoAds();
        Phone.Events.Clear();
        WatchRewarded();
        Assert.Equal(
            "rew_start rew_clicked rew_paid rew_shown rew_closed rew_fetch rew_loaded waterfall_info_rew_loaded",
            string.Join(' ', Phone.Events.Select(sent => sent.Name)));
        Assert.Contains("\"revenue_cpm\":\"50\"", Sent("rew_paid")[0].Context);

        WatchRewarded(reward: false);
        _service.Show(AdPlacements.ConstructionSkip, _answers.Add);
        Phone.Rewarded.FailToDisplay();
        Assert.Equal([false, true, false, false], _answers);
        Pass(60);
        Assert.Equal((true, false), (_service.Available(AdPlacements.ConstructionSkip), _service.Available(Break)));
    }

    [Fact]
    public void EveryTenthFullScreenAdvertReportsItsSumAcrossRuns()
    {
        Start("{" + Units + "}");
        // Nine adverts count, and the banner's payment must not become the tenth. The real tenth
        // comes in the next run, so count and sum have to be stored: 10 times 0.0005 gives 0.005,
        // and the count returns to 0.
        for (var i = 0; i < 9; i++) WatchRewarded(AdPlacements.ShopResource);
        Pass(6);
        Phone.Banner.Pay();
        Assert.Contains("impression 9", Phone.Calls);
        Assert.DoesNotContain(Phone.Calls, call => call.StartsWith("AdsShown10", StringComparison.Ordinal));

        EndProgram();
        Start("{" + Units + "}");
        WatchRewarded();
        Assert.Equal(["impression ", "revenue"], Phone.Calls[^3..^1]);
        Assert.StartsWith("AdsShown10 [RevenueAdsShown10, 0.005", Phone.Calls[^1]);
        Assert.Equal(0, Preferences.GetInt("plexora_revenue10x_count"));
    }

    [Fact]
    public void TheSecondNetworkBidsFirstAndTheBannerComesWhenItIsReady()
    {
        // The rewarded slot gets no bid, but its advert must load regardless. The banner's bid is
        // handed to the unit as an extra parameter. No interstitial id is given, so none may be
        // loaded.
        Start("{'ad_internals':{'rewarded_id':'r','banner_id':'b','amazon_app_id':'app','amazon_rewarded_id':'bad','amazon_banner_id':'slot'}}");
        Plexora.ShowBanner();
        Assert.Equal("7: no bid", Assert.Single(Sent("amazon_rew_error")).Context);
        Assert.True(_service.Available(AdPlacements.ConstructionSkip));
        Assert.False(Phone.Banner.Visible);
        Pass(6);
        Assert.Equal((true, "320x50"), (Phone.Banner.Visible, Phone.Banner.Extras["amazon_ad_response"]));
        Assert.Empty(Phone.Interstitial.LoadTimes);

        // NoAds and HideBanner together report a single hiding, and a later ShowBanner has no
        // effect.
        Plexora.NoAds();
        Plexora.HideBanner();
        Plexora.ShowBanner();
        Assert.False(Phone.Banner.Visible);
        Assert.Single(Sent("banner_hide"));
    }

    private void WatchRewarded(string placement = AdPlacements.ConstructionSkip, bool reward = true)
    {
        _service.Show(placement, _answers.Add);
        Phone.Rewarded.PlayToTheEnd(reward);
        // Two frames without any time let pending work finish and leave the measured distances
        // alone.
        Frames(2, seconds: 0);
    }

    /// <summary>
    /// Looks half a second before the due time and an eighth after it: for 20 that is 19.5 and
    /// 20.125 seconds. Time is left just past the due moment, so a Show can follow directly.
    /// </summary>
    private void AssertDueAfter(int seconds)
    {
        Pass(seconds - 0.5);
        Assert.False(_service.Available(Break), $"It came before {seconds} s.");
        Pass(0.625);
        Assert.True(_service.Available(Break), $"It didn't come after {seconds} s.");
    }
}
