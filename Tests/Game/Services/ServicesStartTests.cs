/*
 * Checks how the services start: the order of their modules, the two requests that lead to the
 * configuration, and what survives bad answers, a silent platform or wiped preferences. Web maps
 * an address to its answer, and Requests lists what was asked. The first answer names the address
 * of the document, and the document sets the values. Tests with two runs call EndProgram between
 * them and then change what is stored or answered before the next Start.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net;
using System.Threading.Tasks;
using Engine;
using PlexoraSpace;

namespace Tarnwick.Tests.Services;

public sealed class ServicesStartTests : ServicesTest
{
    /// <summary>
    /// Goes through the current manager on each read, so after a second Start it shows that run's
    /// values.
    /// </summary>
    private static PlexoraAdsConfig AdTimes => PlexoraManager.instance!.Config.AdsConfig;

    [Fact]
    public void TheModulesStartInOrderAndEarlyEventsAreDroppedOrHeld()
    {
        // While the consent is open nothing may be requested, even after two seconds. Of the two
        // calls made meanwhile, the event is dropped, but the banner is remembered and shows up
        // later as banner_start.
        var consent = new TaskCompletionSource();
        Phone.Consent = consent.Task;
        Plexora.Init("game", GameConfig, Phone.Libraries);
        Plexora.SendEvent("too early", "");
        Plexora.ShowBanner();
        Pass(2);
        Assert.Empty(Requests);
        consent.SetResult();
        Start("{'version':'2.0.0','game_settings':{'adjust_id':'token','facebook_id':'app'}}");

        Assert.Equal(
            "push, consent, advertising id, app_init, remote_config_init, session, adjust_init, social, mediation, applovin_init, app_start, app_store, "
            + "attribution token", string.Join(", ", Phone.Calls));
        Assert.Equal(
            "app_start, app_store, fcm_token, ads_timing_config, banner_start, attribution_start, networks_info",
            string.Join(", ", Phone.Events.Select(sent => sent.Name)));
        Assert.Equal(("2.0.0", "ad-id", 25), (Plexora.appVersion, Phone.Events[0]["device_idfa"], Phone.Events[0].Record.Count));
        // The store's name contains a space and an ampersand, and without escaping the ampersand
        // would begin a new parameter.
        Assert.EndsWith("&install_store=a%20store%26more", Requests[0].RequestUri!.Query);
        // Only the first request carries the app token. The one for the document goes to an
        // address that came from an answer, so it must be sent without it.
        Assert.Equal([PlexoraSettings.Current.AppToken, null], Requests.Select(request => request.Headers.Authorization?.Parameter));
    }

    /// <summary>
    /// The first five cases spoil the answer that names the document, the others the document
    /// itself: no answer, one that hangs, an error status, the wrong kind of content, a file
    /// address, or JSON that breaks off.
    /// </summary>
    [Theory]
    [InlineData(FirstAnswer, null)]
    [InlineData(FirstAnswer, Hangs)]
    [InlineData(FirstAnswer, "<html>")]
    [InlineData(FirstAnswer, "{}")]
    [InlineData(FirstAnswer, """{"url":"file:///document"}""")]
    [InlineData(Document, Hangs)]
    [InlineData(Document, HttpStatusCode.InternalServerError)]
    [InlineData(Document, "[1]")]
    [InlineData(Document, """{"ad_config":{"after_st""")]
    public void WhateverTheServerDoesTheStartEndsWithTheLastGoodConfiguration(string request, object? answer)
    {
        Start("{'ad_config':{'after_start':77}}");
        EndProgram();
        // Short, so that the hanging cases end quickly.
        PlexoraSettings.Current.RequestTimeout = 0.05f;
        // A good document with another value. If a start got as far as reading it, 1 would replace
        // the 77 saved by the first run. The case's own answer is set after it, because it may be
        // for the same address.
        Web[Document] = """{"ad_config":{"after_start":1}}""";
        Web[request] = answer!;
        Start(document: null);
        Assert.Equal((77, 35), (AdTimes.AfterStart, AdTimes.BetweenInterstitial));
        Assert.Single(Sent("app_start"));
    }

    [Fact]
    public void APlatformThatNeverAnswersOnlyDelaysTheStart()
    {
        // Neither task ever finishes, so the start only ends if it stops waiting by itself. The
        // advertising id then falls back to zeros.
        Phone.Consent = new TaskCompletionSource().Task;
        Phone.AdvertisingId = new TaskCompletionSource<string>().Task;
        Start();
        Assert.Equal("00000000-0000-0000-0000-000000000000", Plexora.info.deviceIDFA);
    }

    [Fact]
    public void OneWrongValueCostsOnlyItself()
    {
        // Wrong values stand beside good ones. The good ones must be taken over, such as the
        // duration of 25, and the wrong or absent ones keep their defaults, such as the multiplier
        // of 2 and the 30 of AfterStart.
        Start("{'internals':null,'ad_config':7,'game_config':{'debugPanelEnabled':'yes','toolBooster':{'duration':25},'socialLinks':{'discordLink':'x'}}}");
        Assert.Equal(2, TakeErrors().Count);
        Assert.Equal((false, 25, 2), (GameConfig.debugPanelEnabled, GameConfig.toolBooster.duration, GameConfig.toolBooster.damageMultiplier));
        Assert.Equal(("x", 30), (GameConfig.socialLinks.discordLink, AdTimes.AfterStart));
    }

    [Fact]
    public void CountryAndCampaignChooseTheAdTimingAndTheOriginOutlastsWipedPreferences()
    {
        // The country must match as a code in either case, so "a" fails, "b" matches, and "c"
        // comes too late. A campaign matches as a part of the name in either case: "us_b" is in
        // "Summer_US_Broad", "US-B" is not.
        const string document = """
            {'game_settings':{'adjust_id':'token'},'ad_config':{'disable_banner':true,'additional_time_settings':{
              'countries':[{'id':'a','countries':['Deutschland']},{'id':'b','countries':['de'],'after_start':5,'after_rewarded':6},
                {'id':'c','countries':['DE']}],
              'campaigns':[{'id':'d','campaigns':['US-B']},{'id':'e','campaigns':['us_b'],'after_start':9,'after_rewarded':null}]}}}
            """;
        var referrer = """{"fb_install_referrer_publisher_platform":"unknown","fb_install_referrer_campaign_group_name":"group"}""";
        Phone.Attribution = new AttributionData("net", "Summer_US_Broad", InstallReferrer: referrer);
        Start(document);
        Pass(6);
        Assert.Equal(["b", "e"], Sent("ads_timing_config").Select(sent => sent.Context));
        // The campaign's set is applied after the country's: 9 replaces 5, while its null leaves
        // the 6. The distance of 35 is the default, and the banner is no longer disabled although
        // ad_config said so.
        Assert.Equal((9, 6, 35, false), (AdTimes.AfterStart, AdTimes.AfterRewarded, AdTimes.BetweenInterstitial, AdTimes.DisableBanner));
        Assert.Contains("\"adid\":\"outside-id\",\"network\":\"net\"", Assert.Single(Sent("conversion_data")).Context);

        var deviceId = Plexora.info.deviceId;
        Plexora.NoAds();
        EndProgram();
        // Wipes the preferences but not the data folder. Device id, origin and the purchase of no
        // adverts must come back regardless, while init_ts is read from the preference set next.
        Preferences.DeleteAll();
        Preferences.Set("first_game_install_time", 123);
        var stale = Path.Combine(App.DataFolder, "GameConfig_game_0.0.9");
        File.WriteAllText(stale, "{}");
        Phone.Attribution = new AttributionData("fb_unknown");
        Start(document);
        Pass(6);
        var start = Phone.Events[0];
        // Source and campaign come from the referrer's "unknown" and "group" and not from the
        // network "net". They are already in the first event, and the origin is not reported a
        // second time.
        Assert.Equal((deviceId, "fb_unknown", "group", "123"), (start["device_id"], start["source"], start["campaign"], start["init_ts"]));
        Assert.Equal((true, false, 0), (Plexora.noAds, File.Exists(stale), Sent("conversion_data").Length));
    }

    [Fact]
    public void AProviderCanTellTheOriginBeforeTheStartHasEnded()
    {
        Plexora.Init("game", GameConfig, Phone.Libraries);
        // True while the origin is still unknown. After the data has been handed in it is false,
        // although that happened before the start was over.
        Assert.True(PlexoraManager.CheckSource());
        // The data must be held until events can be sent. Values may be of any type and arrive as
        // text, so 7 becomes "7".
        PlexoraManager.SendConversionData(new Dictionary<string, object> { ["af_status"] = "Organic", ["campaign"] = 7 }, "all of it");
        Start();
        Assert.Equal("all of it", Assert.Single(Sent("conversion_data")).Context);
        Plexora.SendEvent("later", "");
        var later = Assert.Single(Sent("later"));
        Assert.Equal(("Organic", "7", false), (later["source"], later["campaign"], PlexoraManager.CheckSource()));
    }

    /// <summary>
    /// The limit lies between the two cases. The clock moves while the app has no focus, and the
    /// return decides whether a second session and a second app_start follow.
    /// </summary>
    [Theory]
    [InlineData(118, 1)]
    [InlineData(121, 2)]
    public void ALongAbsenceStartsANewSession(int seconds, int sessions)
    {
        Start();
        App.SetFocus(false);
        GameRun.Clock.Advance(TimeSpan.FromSeconds(seconds));
        App.SetFocus(true);
        Assert.Equal((sessions, sessions), (Sent("app_start").Length, Phone.Calls.Count(call => call == "session")));
    }

    [Fact]
    public void PromotedAppsGetLocalIconsAndCannotNameAFileElsewhere()
    {
        Web["/icon.gif"] = Convert.FromBase64String("R0lGODlhAQABAIAAAP///wAAACH5BAEAAAAALAAAAAABAAEAAAICRAEAOw==");
        Web["/broken"] = "no picture";
        // The app id becomes part of a file name, so the entry with "../evil" must be left out
        // altogether. Icons that can't be read or fetched keep their web address, and their apps
        // stay in the list.
        Start("""
            {'cross_promo':{'cross_promo':[{'app_id':'com.good','icon':'http://a.test/icon.gif'},{'app_id':'../evil','icon':'http://a.test/icon.gif'},
              {'app_id':'com.broken','icon':'http://a.test/broken'},{'app_id':'com.gone','icon':'http://a.test/gone'}]}}
            """);
        RunUntil(() => Plexora.CrosspromoAvailable);
        var apps = Plexora.CrossPromoData!.cross_promo;
        var file = Assert.Single(Directory.GetFiles(App.DataFolder, "*.png", SearchOption.AllDirectories));
        Assert.Equal([file, "http://a.test/broken", "http://a.test/gone"], apps.Select(app => app.icon));
        // The picture arrives as a GIF and is stored as a PNG. A PNG file has these three letters
        // from its second byte on.
        Assert.Equal("PNG"u8.ToArray(), File.ReadAllBytes(file)[1..4]);
        Assert.EndsWith("/store/apps/details?id=com.good", apps[0].store_url);
    }
}
