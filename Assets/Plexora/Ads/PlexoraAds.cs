/*
 * Brings up the ad networks, then starts the formats that the configuration and the player's
 * no-ads choice allow. The formats hold a reference to this object and reach the mediation,
 * configuration, reports, revenue and pacing through it. Init runs first; SetNoAds may come at any
 * time and uses the ready flag to tell whether it may start formats itself. CollectBid is called
 * by the formats before they load or create their adverts.
 */
using System.Threading.Tasks;
using Engine;

namespace PlexoraSpace;

/// <summary>Starts the ad networks and holds what the three formats share.</summary>
internal sealed class PlexoraAds
{
    private readonly PlexoraPlatform _platform;
    private readonly PlexoraEvents _events;
    private bool _mediationReady;

    public PlexoraAds(Component host, PlexoraPlatform platform, PlexoraRemoteConfig config, PlexoraEvents events)
    {
        (Host, _platform, Config, _events) = (host, platform, config, events);
        // The formats receive this object while it is still being built. That works because their
        // constructors only keep the reference and read its properties later, so they must not
        // start using it there.
        Reports = new AdReports(events);
        Revenue = new AdRevenue(platform, config);
        Pacing = new InterstitialPacing(config);
        (Interstitial, Rewarded, Banner) = (new InterstitialAd(this), new RewardedAd(this), new BannerAd(this));
    }

    /// <summary>Runs the routines of the formats.</summary>
    public Component Host { get; }

    public IAdMediation Mediation => _platform.Mediation;

    public PlexoraRemoteConfig Config { get; }

    public AdReports Reports { get; }

    public AdRevenue Revenue { get; }

    public InterstitialPacing Pacing { get; }

    public InterstitialAd Interstitial { get; }

    public RewardedAd Rewarded { get; }

    public BannerAd Banner { get; }

    /// <summary>The player has paid to see no interstitials and no banner.</summary>
    public bool NoAds { get; private set; } = Preferences.GetInt(PlexoraKeys.NoAds) == 1;

    private bool UsesSecondNetwork => Config.AdsInternals.SecondNetworkAppId.Length > 0;

    /// <summary>
    /// One setting decides which of the two configuration sections holds the banner switch; the
    /// other section's value is then ignored.
    /// </summary>
    private bool BannerEnabled => Config.Internals.UseBannerVersionSettings ? Config.AdsInternals.BannerEnabled : Config.Internals.BannerEnabled;

    public async Task Init()
    {
        // Started before the waits below, so the time the networks need to come up counts towards
        // the start wait.
        Pacing.Start();
        if (UsesSecondNetwork)
        {
            _platform.SecondNetwork.Initialize(Config.AdsInternals.SecondNetworkAppId);
            _events.SendAfterInit("amazon_init");
        }
        await Mediation.Initialize(PlexoraSettings.Current.MediationKey).Attach(Host.Lifetime);
        _platform.CrashReporter.SetCustomKey("applovin_init");
        // Both the mediation and the manager must be ready before a format starts, whichever
        // finishes last.
        await Tasks.WaitUntil(() => PlexoraManager.initialized, Host.Lifetime);
        _mediationReady = true;
        if (Config.MediationDebugger) Mediation.ShowDebugger();
        Reports.Networks(Mediation.Networks);
        // Rewarded adverts start even when the player has chosen no adverts; interstitials and the
        // banner don't.
        if (Config.Internals.InterstitialEnabled && !NoAds) Interstitial.Start();
        if (Config.Internals.RewardedEnabled) Rewarded.Start();
        if (!BannerEnabled) _events.Send("banner_disabled", "Banner disabled in remote config.");
        else if (!NoAds) Banner.Start();
    }

    /// <summary>
    /// Turning adverts off hides the banner at once. An interstitial unit that has started stays
    /// loaded, but ShouldShow refuses it while NoAds is set.
    /// </summary>
    public void SetNoAds(bool noAds)
    {
        NoAds = noAds;
        Preferences.Set(PlexoraKeys.NoAds, noAds ? 1 : 0);
        PlexoraSavedSettings.Save();
        if (noAds)
        {
            Banner.Hide();
        }
        else if (_mediationReady)
        {
            // Before the mediation is ready nothing is started here, because Init reads NoAds
            // itself later. Both calls ignore a format that has already started.
            Interstitial.Start();
            Banner.Start();
        }
        _events.SendAfterInit(noAds ? "enable_noads" : "disable_noads");
    }

    /// <summary>Lets the second network bid for a format, if it has a slot there. The mediation goes on whatever the answer is.</summary>
    public async Task CollectBid(IAdUnit unit, string format, string slotId, int width, int height)
    {
        // Returning at once lets the caller go straight on to load without a bid.
        if (!UsesSecondNetwork || slotId.Length == 0) return;
        var bid = await _platform.SecondNetwork.RequestBid(slotId, width, height, video: format != BannerAd.Format).Attach(Host.Lifetime);
        // The unit gets either the error or the response, never both. Callers await this method
        // before loading, so the parameter is in place by then.
        if (bid.Error is { } error)
        {
            _events.Send($"amazon_{format}_error", $"{error.Code}: {error.Message}");
            unit.SetExtraParameter("amazon_ad_error", error);
        }
        else
        {
            _events.Send($"amazon_{format}_loaded");
            unit.SetExtraParameter("amazon_ad_response", bid.Response!);
        }
    }
}
