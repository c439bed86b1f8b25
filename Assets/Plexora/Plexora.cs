using System;
using System.Threading.Tasks;
using Engine;
using PlexoraSpace;

/// <summary>
/// Everything that the game uses of the studio's services. Each call is safe at any time: before the services have
/// started, events are dropped and no advert is available.
/// </summary>
public static class Plexora
{
    public static PlexoraInfo info { get; } = new();

    public static bool initialized => PlexoraManager.initialized;

    public static string appVersion => PlexoraManager.appVersion;

    public static IRemoteGameConfig? remoteConfig => PlexoraManager.remoteConfig;

    public static bool debug => PlexoraManager.IsDebuggable();

    public static bool noAds => Ads?.NoAds == true;

    public static string NimbrelSchema => GameSettings?.NimbrelSchema ?? "";

    public static string NimbrelHost => GameSettings?.NimbrelHost ?? "";

    public static string NimbrelPort => GameSettings?.NimbrelPort ?? "";

    public static string NimbrelKey => GameSettings?.NimbrelKey ?? "";

    /// <summary>Null until the icons have been fetched, and for good when there is nothing to promote.</summary>
    public static PlexoraCrossPromoData? CrossPromoData => Sdk?.CrossPromo.Prepared;

    public static bool CrosspromoAvailable => CrossPromoData is not null;

    private static PlexoraManager? Sdk => PlexoraManager.instance;

    private static PlexoraEvents? Events => Sdk?.Events;

    private static PlexoraAds? Ads => Sdk?.Ads;

    private static PlexoraGameSettings? GameSettings => Sdk?.Config.GameSettings;

    /// <summary>Starts the services once per run. The configuration object is filled in place when the document arrives.</summary>
    /// <param name="platform">The libraries of the device. Null selects the desktop's stand-ins.</param>
    public static void Init(string gameId, IRemoteGameConfig remoteGameConfigInstance, PlexoraPlatform? platform = null)
    {
        PlexoraManager.gameId = gameId;
        PlexoraManager.remoteConfig = remoteGameConfigInstance;
        PlexoraManager.Init(platform);
    }

    public static void SendEvent(string eventName, string context) => Events?.SendCustom(new PlexoraEvent(eventName, context));

    public static void SendEvent(string eventName, int level, int stage, string context) =>
        Events?.SendCustom(new PlexoraEvent(eventName, context) { Level = level, Stage = stage });

    public static void SendEventPromoShow(string promoTargetAppName, string placement) => Events?.Promo("promo_show", promoTargetAppName, placement);

    public static void SendEventPromoClick(string promoTargetAppName, string placement) => Events?.Promo("promo_click", promoTargetAppName, placement);

    public static void LevelStart(int level, string context) => Events?.LevelStart(level, context);

    public static void LevelComplete(int level, string context) => Events?.LevelComplete(level, context);

    public static void LevelFail(int level, string context) => Events?.LevelFail(level, context);

    public static void StageStart(int level, int stage, string context) => Events?.StageStart(level, stage, context);

    public static void StageComplete(int level, int stage, string context) => Events?.Stage("stage_complete", level, stage, context);

    public static void StageFail(int level, int stage, string context) => Events?.Stage("stage_fail", level, stage, context);

    public static void SoftIncome(long amount, long total, string place) => Events?.Currency("soft_income", amount, total, place);

    public static void SoftOutcome(long amount, long total, string place) => Events?.Currency("soft_outcome", amount, total, place);

    public static void HardIncome(long amount, long total, string place) => Events?.Currency("hard_income", amount, total, place);

    public static void HardOutcome(long amount, long total, string place) => Events?.Currency("hard_outcome", amount, total, place);

    public static void ProgressionStart(string world, string stage, int seq) => Events?.Progression("progression_start", world, stage, seq);

    public static void ProgressionCompleted(string world, string stage, int seq, int duration) =>
        Events?.Progression("progression_completed", world, stage, seq, duration);

    public static void ProgressionFailed(string world, string stage, int seq) => Events?.Progression("progression_failed", world, stage, seq);

    /// <summary>Only the first call of a run counts.</summary>
    public static void LogGameLoadTime() => Events?.LogGameLoadTime();

    /// <summary>Switches interstitials and the banner off, in later runs too. Rewarded adverts stay.</summary>
    public static void NoAds() => Ads?.SetNoAds(true);

    public static void DisableNoAds() => Ads?.SetNoAds(false);

    public static void ShowBanner()
    {
        Events?.SendAfterInit("banner_start");
        Ads?.Banner.Show();
    }

    public static void HideBanner() => Ads?.Banner.Hide();

    public static void StartBannerAutoRefresh() => Ads?.Banner.SetAutoRefresh(true);

    public static void StopBannerAutoRefresh() => Ads?.Banner.SetAutoRefresh(false);

    public static bool InterstitialAvailable(string? placement) => Ads?.Interstitial.Available(placement) == true;

    /// <summary>The callback runs when the advert has closed, or at once if none is shown.</summary>
    public static bool ShowInterstitial(string? placement, Action? onInterstitialCallback = null)
    {
        if (Ads?.Interstitial.TryShow(placement, onInterstitialCallback) == true) return true;
        onInterstitialCallback?.Invoke();
        return false;
    }

    public static bool RewardedAvailable(string? placement) => Ads?.Rewarded.Available(placement) == true;

    /// <summary>Reports that a button offers a rewarded advert, and whether there is one.</summary>
    public static void RewardedButtonActive(string? placement) => Ads?.Rewarded.ReportButton(placement);

    /// <summary>The callback runs exactly once, with true if the player earned the reward.</summary>
    public static void ShowRewarded(string? placement, Action<bool>? onRewardedCallback)
    {
        if (Ads?.Rewarded.TryShow(placement, onRewardedCallback) != true) onRewardedCallback?.Invoke(false);
    }

    /// <summary>The configuration server's Unix time, or -1 if it doesn't answer.</summary>
    public static Task<int> GetServerTime() => PlexoraServerManager.GetServerTime(App.Exit);

    public static void ShowRatePopup() => Sdk?.Platform.Library.ShowRatePopup();

    /// <summary>Lets the player review the consent to the use of data.</summary>
    public static void ShowGDPRPopup() => Sdk?.Consent.Review();

    public static void CrashReporterCustomKey(string key, string value) => Sdk?.Platform.CrashReporter.SetCustomKey(key, value);

    public static void LogException(string exception, string stackTrace) => PlexoraDebug.Report(exception, stackTrace);
}
