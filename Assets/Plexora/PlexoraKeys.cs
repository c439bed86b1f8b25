namespace PlexoraSpace;

/// <summary>The keys under which the services store their values in the preferences.</summary>
internal static class PlexoraKeys
{
    public const string Prefix = "plexora_";

    public const string DeviceId = Prefix + "deviceId";
    public const string Source = Prefix + "source";
    public const string Campaign = Prefix + "campaign";
    public const string Creative = Prefix + "creative";
    public const string Tracker = Prefix + "tracker";
    public const string ExternalDeviceId = Prefix + "externalDeviceId";
    public const string SourceAppId = Prefix + "sourceAppId";
    public const string OfflineTime = Prefix + "offlineTime";
    public const string Level = Prefix + "level";
    public const string Stage = Prefix + "stage";
    public const string TrackingPopupShown = Prefix + "trackingPopupShown";
    public const string RegisteredSkad = Prefix + "registeredSKAD";
    public const string NoAds = Prefix + "noads";
    public const string FirstInstallVersion = Prefix + "init_app_version";
    public const string FirstInstallTime = Prefix + "init_install_time";
    public const string GameStartCount = Prefix + "game_start_count";
    public const string PlayTime = Prefix + "play_time";
    public const string RevenueSum = Prefix + "revenue10x_sum";
    public const string RevenueCount = Prefix + "revenue10x_count";

    public const string Consent = "GDPRConsent";
    public const string StartWaitEnded = "firstInstallation";
    public const string WatchedRewarded = "WATCHED_REWARDED_AD_COUNTER";
    public const string WatchedInterstitials = "WATCHED_INTERSTITIAL_AD_COUNTER";
}
