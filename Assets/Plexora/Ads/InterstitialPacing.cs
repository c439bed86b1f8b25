using Engine;

namespace PlexoraSpace;

/// <summary>Decides whether enough game time has passed for an interstitial. It reads the configuration anew each time.</summary>
internal sealed class InterstitialPacing(PlexoraRemoteConfig config)
{
    private double _start;
    private double _lastInterstitial;
    private double _lastRewarded;
    private bool _startWaitOver;
    private int _shown;

    public bool Due => _startWaitOver
        ? Time.Now - _lastInterstitial >= Gap && Time.Now - _lastRewarded >= Times.AfterRewarded
        : Time.Now - _start >= StartWait;

    private PlexoraAdsConfig Times => config.AdsConfig;

    private int StartWait => Preferences.GetInt(PlexoraKeys.StartWaitEnded) == 0 && Times.AfterFirstStart > 0 ? Times.AfterFirstStart : Times.AfterStart;

    private int Gap => _shown > 0 && _shown <= Times.BetweenInterstitialArray.Count ? Times.BetweenInterstitialArray[_shown - 1] : Times.BetweenInterstitial;

    public void Start() => _start = _lastInterstitial = _lastRewarded = Time.Now;

    public void InterstitialStarted()
    {
        _shown++;
        EndStartWait();
        InterstitialSeen();
    }

    public void InterstitialSeen() => _lastInterstitial = Time.Now;

    public void RewardedStarted() => _lastRewarded = Time.Now;

    /// <summary>The wait after a rewarded advert replaces the start wait if it ends later.</summary>
    public void RewardedClosed()
    {
        if (Time.Now + Times.AfterRewarded > StartWait) EndStartWait();
        _lastRewarded = Time.Now;
    }

    private void EndStartWait()
    {
        _startWaitOver = true;
        Preferences.Set(PlexoraKeys.StartWaitEnded, 1);
    }
}
