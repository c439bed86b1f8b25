using System;

namespace PlexoraSpace;

/// <summary>The advert that the player chooses to watch. It has no pacing, and the no-ads switch doesn't affect it.</summary>
internal sealed class RewardedAd(PlexoraAds ads) : FullScreenAd(ads, "rew")
{
    private Action<bool>? _onEnded;
    private bool _earned;

    public void Start()
    {
        var ids = Ads.Config.AdsInternals;
        var unit = Ads.Mediation.GetRewarded(ids.RewardedId);
        unit.OnRewardReceived += OnRewardReceived;
        Start(unit, ids.RewardedId, ids.RewardedSlot);
    }

    public bool Available(string? placement) => !Loading && Ads.Config.Allows(OrPlaceholder(placement)) && Unit is { IsReady: true };

    public void ReportButton(string? placement) =>
        Ads.Reports.ForPlacement(Available(placement) ? "rew_pre" : "rew_nofill", OrPlaceholder(placement), batched: true);

    /// <summary>Returns false, without running the callback, if no advert is shown.</summary>
    public bool TryShow(string? placement, Action<bool>? onEnded)
    {
        if (!Available(placement)) return false;
        (_onEnded, _earned) = (onEnded, false);
        Ads.Pacing.RewardedStarted();
        Show(OrPlaceholder(placement));
        return true;
    }

    protected override void Ended(bool displayed)
    {
        if (displayed) Ads.Pacing.RewardedClosed();
        var onEnded = _onEnded;
        _onEnded = null;
        onEnded?.Invoke(displayed && _earned);
    }

    private void OnRewardReceived(AdInfo ad)
    {
        _earned = true;
        Ads.Reports.Shown("rew_shown", ad, Placement);
    }
}
