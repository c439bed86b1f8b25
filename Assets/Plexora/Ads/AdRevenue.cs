using System;
using System.Collections.Generic;
using System.Globalization;
using Engine;

namespace PlexoraSpace;

/// <summary>Reports what each advert has earned, and the sum of every ten full-screen ones. The counts last across runs.</summary>
internal sealed class AdRevenue(PlexoraPlatform platform, PlexoraRemoteConfig config)
{
    private const int SummarySize = 10;

    public void Report(AdInfo ad, bool fullScreen)
    {
        platform.Attribution.TrackAdRevenue(ad, CountWatched(ad.Placement));
        if (!config.Internals.ReportRevenueToAppAnalytics) return;
        platform.AppAnalytics.ReportAdRevenue(ad);
        if (fullScreen) AddToSummary(ad.Revenue);
    }

    /// <summary>The name of the placement decides what is counted, not the format. Returns null for placements that aren't counted.</summary>
    private static int? CountWatched(string placement)
    {
        var key = placement.Contains("rewarded", StringComparison.OrdinalIgnoreCase) ? PlexoraKeys.WatchedRewarded
            : placement.Contains("interstitial", StringComparison.OrdinalIgnoreCase) ? PlexoraKeys.WatchedInterstitials
            : null;
        if (key is null) return null;
        Preferences.Set(key, Preferences.GetInt(key) + 1);
        Preferences.Save();
        return Preferences.GetInt(key);
    }

    private void AddToSummary(double revenue)
    {
        var count = Preferences.GetInt(PlexoraKeys.RevenueCount) + 1;
        var sum = revenue + (double.TryParse(Preferences.GetText(PlexoraKeys.RevenueSum), CultureInfo.InvariantCulture, out var stored) ? stored : 0);
        if (count >= SummarySize)
        {
            platform.AppAnalytics.LogEvent("AdsShown10", new Dictionary<string, object> { ["RevenueAdsShown10"] = sum });
            (count, sum) = (0, 0);
        }
        Preferences.Set(PlexoraKeys.RevenueCount, count);
        Preferences.Set(PlexoraKeys.RevenueSum, sum.ToString(CultureInfo.InvariantCulture));
        Preferences.Save();
    }
}
