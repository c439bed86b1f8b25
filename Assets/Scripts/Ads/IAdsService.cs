using System;
using System.Collections;

namespace Tarnwick.Ads;

/// <summary>A source of adverts. The prefix of a placement selects the kind of advert.</summary>
public interface IAdsService
{
    const string REWARDED_PREFIX = "rew_";
    const string INTERSTITIAL_PREFIX = "int_";

    /// <summary>A routine that allows adverts which the player didn't ask for.</summary>
    IEnumerator Enable();

    /// <summary>A routine that forbids them again. Rewarded adverts stay available.</summary>
    IEnumerator Disable();

    bool Available(string placement);

    void Show(string placement, Action<bool>? onWatched);

    static bool IsRewarded(string placement) => placement.StartsWith(REWARDED_PREFIX, StringComparison.Ordinal);

    static bool IsInterstitial(string placement) => placement.StartsWith(INTERSTITIAL_PREFIX, StringComparison.Ordinal);
}
