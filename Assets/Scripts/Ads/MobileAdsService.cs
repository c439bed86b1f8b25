using System;
using System.Collections;
using Tarnwick.Core;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Ads;

/// <summary>Shows the adverts of the ad networks, through the studio's services.</summary>
public sealed class MobileAdsService(ILogger logger) : IAdsService
{
    public IEnumerator Enable()
    {
        yield return null;
        Plexora.HideBanner();
    }

    /// <summary>The services remember this, so interstitials stay off in later runs too.</summary>
    public IEnumerator Disable()
    {
        yield return null;
        Plexora.NoAds();
    }

    public bool Available(string placement) => IAdsService.IsRewarded(placement)
        ? Plexora.RewardedAvailable(placement)
        : IAdsService.IsInterstitial(placement) && Plexora.InterstitialAvailable(placement);

    /// <summary>An interstitial has no reward to miss, so it always counts as watched.</summary>
    public void Show(string placement, Action<bool>? onWatched)
    {
        if (IAdsService.IsRewarded(placement)) Plexora.ShowRewarded(placement, earned => onWatched.TryInvoke(earned));
        else if (IAdsService.IsInterstitial(placement)) Plexora.ShowInterstitial(placement, () => onWatched.TryInvoke(true));
        else logger.Warning($"Unknown ad placement: {placement}");
    }
}
