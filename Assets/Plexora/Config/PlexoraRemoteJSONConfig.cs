using System.Collections.Generic;

namespace PlexoraSpace;

// The configuration document and its sections, as LenientJson fills them. A missing key keeps the default written here.

internal sealed class PlexoraRemoteJSONConfig
{
    public IRemoteGameConfig? GameConfig;
    public PlexoraGameSettings GameSettings = new();
    public PlexoraGameInternals Internals = new();
    public PlexoraAdsConfig AdConfig = new();
    public PlexoraAdsInternals AdInternals = new();
    public List<PlexoraAdsPlacments> AdsPlacements = [];
    public PlexoraCrossPromoData CrossPromo = new();
    public List<LocalizationData> Localization = [];
    public string Version = "";
    public bool Debug;
    public bool MediationDebugger;
    public string Gdpr = "false";
}

internal sealed class PlexoraGameSettings
{
    /// <summary>When it is empty, the social library isn't started.</summary>
    [JsonKey("facebook_id")] public string SocialAppId = "";

    /// <summary>When it is empty, attribution isn't started.</summary>
    [JsonKey("adjust_id")] public string AttributionToken = "";

    [JsonKey("adjust_level_end_tokens")] public List<string> LevelEndTokens = [];

    /// <summary>The one level whose completion is reported to the app analytics.</summary>
    [JsonKey("firebase_level_end")] public int ReportedLevelEnd = -1;

    public string LiveVersion = "";
    public string NimbrelSchema = "";
    public string NimbrelHost = "";
    public string NimbrelPort = "";
    public string NimbrelKey = "";
}

internal sealed class PlexoraGameInternals
{
    public bool GdprEnabled;
    public bool OfflineTimeEnabled;
    public bool BannerEnabled = true;
    public bool InterstitialEnabled = true;
    public bool RewardedEnabled = true;
    [JsonKey("firebase_ads_events_enabled")] public bool ReportRevenueToAppAnalytics = true;

    /// <summary>Selects <see cref="PlexoraAdsInternals.BannerEnabled"/> in place of this section's switch.</summary>
    public bool UseBannerVersionSettings;

    public bool EventsDisableAll;
    public bool EventsDisableCustom;
}

/// <summary>The waits before an interstitial, in seconds of game time.</summary>
internal sealed class PlexoraAdsConfig
{
    public int AfterStart = 30;
    public int AfterFirstStart;
    public int AfterRewarded = 45;
    public int BetweenInterstitial = 35;

    /// <summary>The gaps after the first interstitials of a run. Later ones use <see cref="BetweenInterstitial"/>.</summary>
    public List<int> BetweenInterstitialArray = [];

    public AdsAdditionalSettings AdditionalTimeSettings = new();
    public bool DisableInterstitial;
    public bool DisableBanner;
}

internal sealed class AdsAdditionalSettings
{
    public List<CountryTier> Countries = [];
    public List<CampaignTier> Campaigns = [];
}

/// <summary>Other waits for a group of players. A null value leaves the current one.</summary>
internal abstract class AdsTimeTier
{
    public string Id = "";
    public int? AfterFirstStart;
    public int? AfterStart;
    public int? AfterRewarded;
    public int? BetweenInterstitial;
}

internal sealed class CountryTier : AdsTimeTier
{
    public List<string> Countries = [];
}

internal sealed class CampaignTier : AdsTimeTier
{
    public List<string> Campaigns = [];
    public bool DisableInterstitial;
    public bool DisableBanner;
}

/// <summary>The ad units of the mediation and the slots of the second network. An empty id switches its part off.</summary>
internal sealed class PlexoraAdsInternals
{
    public string BannerId = "";
    public string InterstitialId = "";
    public string RewardedId = "";
    public bool BannerEnabled = true;
    [JsonKey("amazon_app_id")] public string SecondNetworkAppId = "";
    [JsonKey("amazon_banner_id")] public string BannerSlot = "";
    [JsonKey("amazon_banner_tablet_id")] public string TabletBannerSlot = "";
    [JsonKey("amazon_interstital_id")] public string InterstitialSlot = "";
    [JsonKey("amazon_rewarded_id")] public string RewardedSlot = "";
}

internal sealed class PlexoraAdsPlacments
{
    public string Placement = "";
    public string Status = "";
}

/// <summary>One text of the services in every language that they support.</summary>
internal sealed class LocalizationData
{
    public string Code = "";
    public string? Ar, De, En, Fr, Hi, It, Jp, Ko, Pt, Ru, Sp, Tr, Zh;
}
