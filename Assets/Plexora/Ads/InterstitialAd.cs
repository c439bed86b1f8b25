/*
 * Checks whether an interstitial may appear, then leaves loading and showing to FullScreenAd.
 * TryShow keeps the caller's callback, and Ended runs it when the advert closes or fails to
 * display. Before Start the unit is null, and ShouldShow then refuses.
 */
using System;

namespace PlexoraSpace;

/// <summary>The advert that interrupts play, when the <see cref="InterstitialPacing"/> allows it.</summary>
internal sealed class InterstitialAd(PlexoraAds ads) : FullScreenAd(ads, "int")
{
    private Action? _onClosed;

    /// <summary>Only the first call counts.</summary>
    public void Start()
    {
        if (Unit is not null) return;
        var ids = Ads.Config.AdsInternals;
        var unit = Ads.Mediation.GetInterstitial(ids.InterstitialId);
        unit.OnDisplayed += OnDisplayed;
        Start(unit, ids.InterstitialId, ids.InterstitialSlot);
    }

    public bool Available(string? placement) => ShouldShow(OrPlaceholder(placement)) && Unit!.IsReady;

    /// <summary>Returns false, without running the callback, if no advert is shown.</summary>
    public bool TryShow(string? placement, Action? onClosed)
    {
        placement = OrPlaceholder(placement);
        if (Ads.Config.AdsConfig.DisableInterstitial || !ShouldShow(placement)) return false;
        // ShouldShow comes first: it guarantees a unit here, and it limits "int_nofill" to moments
        // when an advert was otherwise due.
        if (!Unit!.IsReady)
        {
            Ads.Reports.ForPlacement("int_nofill", placement, batched: true);
            return false;
        }
        _onClosed = onClosed;
        Ads.Pacing.InterstitialStarted();
        Show(placement);
        return true;
    }

    protected override void Ended(bool displayed)
    {
        // Setting the time again on closing makes the gap count from the end of the advert, not
        // from its start.
        if (displayed) Ads.Pacing.InterstitialSeen();
        var onClosed = _onClosed;
        // Cleared before the call, so a callback stored by a nested TryShow isn't wiped
        // afterwards.
        _onClosed = null;
        onClosed?.Invoke();
    }

    private bool ShouldShow(string placement) => Unit is not null && !Ads.NoAds && !Loading && Ads.Config.Allows(placement) && Ads.Pacing.Due;

    private void OnDisplayed(AdInfo ad)
    {
        Ads.Pacing.InterstitialSeen();
        Ads.Reports.Shown("int_shown", ad, Placement);
    }
}
