/*
 * Names the stored values in one place for the modules that read and write them. The texts are
 * what is saved on the player's device, so changing one cuts existing installations off from their
 * value, while renaming a constant does no harm.
 */
namespace PlexoraSpace;

/// <summary>The keys under which the services store their values in the preferences.</summary>
internal static class PlexoraKeys
{
    /// <summary>
    /// The constants below spell the prefix out, so changing it here doesn't change them.
    /// </summary>
    public const string Prefix = "plexora_";

    public const string DeviceId = "plexora_deviceId";
    public const string Source = "plexora_source";
    public const string Campaign = "plexora_campaign";
    public const string Creative = "plexora_creative";
    public const string Tracker = "plexora_tracker";
    public const string ExternalDeviceId = "plexora_externalDeviceId";
    public const string SourceAppId = "plexora_sourceAppId";
    public const string OfflineTime = "plexora_offlineTime";
    public const string Level = "plexora_level";
    public const string Stage = "plexora_stage";
    public const string TrackingPopupShown = "plexora_trackingPopupShown";
    public const string RegisteredSkad = "plexora_registeredSKAD";
    public const string NoAds = "plexora_noads";
    /// <summary>
    /// PlexoraIdentity copies the value of an older key to this one, and likewise for the install
    /// time.
    /// </summary>
    public const string FirstInstallVersion = "plexora_init_app_version";
    public const string FirstInstallTime = "plexora_init_install_time";
    public const string GameStartCount = "plexora_game_start_count";
    public const string PlayTime = "plexora_play_time";
    public const string RevenueSum = "plexora_revenue10x_sum";
    public const string RevenueCount = "plexora_revenue10x_count";

    /// <summary>
    /// These four keys lack the prefix, so a search by prefix misses them.
    /// </summary>
    public const string Consent = "GDPRConsent";
    public const string StartWaitEnded = "firstInstallation";
    public const string WatchedRewarded = "WATCHED_REWARDED_AD_COUNTER";
    public const string WatchedInterstitials = "WATCHED_INTERSTITIAL_AD_COUNTER";
}
