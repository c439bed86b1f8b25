using System;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Tickwell;
using Engine;
using Tarnwick.Core.Registries;
using Tarnwick.Features;
using Tarnwick.Shop;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Ads;

/// <summary>The game's only way to adverts. It also runs the ad breaks and asks once for a store rating.</summary>
public sealed class AdsManager : Component
{
    [Authored(Required = true)] private ShopOfferRecord noAdsOffer = null!;

    private ScreenManager _screenManager = null!;
    private ShopManager _shopManager = null!;
    private ITicker _ticker = null!;
    private IAdsService _adsService = null!;
    private FeatureService _featureService = null!;
    private CancellationToken _sessionCanceller;

    public event Action? OnAdStarted;

    /// <summary>Raised after the caller's callback has run.</summary>
    public event Action? OnAdEnded;

    public bool AdBreaksEnabled { get; private set; }

    /// <summary>An advert hides the game.</summary>
    public bool Playing { get; private set; }

    public void Construct(
        ScreenManager screenManager, ShopManager shopManager, ITicker ticker, IAdsService adsService, FeatureService featureService,
        CancellationToken sessionCanceller)
    {
        (_screenManager, _shopManager, _ticker) = (screenManager, shopManager, ticker);
        (_adsService, _featureService, _sessionCanceller) = (adsService, featureService, sessionCanceller);
    }

    /// <summary>Exactly one of the callbacks runs, possibly before this call returns.</summary>
    /// <param name="placement">One of <see cref="AdPlacements"/>.</param>
    /// <param name="onWatched">Runs when the advert has ended, with true if the player earned the reward.</param>
    /// <param name="onUnavailable">Runs when there is no advert to show.</param>
    public void Show(string placement, Action<bool>? onWatched, Action? onUnavailable = null)
    {
        if (!_adsService.Available(placement))
        {
            onUnavailable.TryInvoke();
            return;
        }
        Playing = true;
        OnAdStarted.TryInvoke();
        _adsService.Show(placement, success =>
        {
            Playing = false;
            onWatched.TryInvoke(success);
            OnAdEnded.TryInvoke();
        });
    }

    /// <summary>Starts the ad breaks. Only the debug screen calls this: normal play has no forced adverts.</summary>
    public void Enable()
    {
        if (AdBreaksEnabled) return;
        AdBreaksEnabled = true;
        StartRoutine(_adsService.Enable());
        _ticker.OnFullTick += OnFullTick;
    }

    public void Disable()
    {
        AdBreaksEnabled = false;
        StartRoutine(_adsService.Disable());
        _ticker.OnFullTick -= OnFullTick;
    }

    public Task Unlock() => _featureService.UnlockAsync(FeatureConstants.ADS, _sessionCanceller);

    /// <summary>Asks once per installation, whatever the player answers.</summary>
    public void ShowRateUs()
    {
        if (Registry.Equals(RegistryConstants.RATE_US_SHOWN, true)) return;
        _screenManager.OpenPopup<RateUsPopup>(default);
        Registry.Set(RegistryConstants.RATE_US_SHOWN, true);
    }

    protected override void Starting() => _shopManager.OnPurchaseSuccessful += OnPurchaseSuccessful;

    protected override void Destroying()
    {
        _shopManager?.OnPurchaseSuccessful -= OnPurchaseSuccessful;
        _ticker?.OnFullTick -= OnFullTick;
    }

    private void OnFullTick()
    {
        if (!_screenManager.TryGet<GameplayScreen>(out var screen) || !screen.ScreenOpened || !_adsService.Available(AdPlacements.GameplayBreak)) return;
        if (screen.Popups.TryGetActive<AdBreakPopup>(out _) || screen.Popups.TryGetQueued<AdBreakPopup>(out _)) return;
        screen.Popups.Open<AdBreakPopup>(default);
    }

    private void OnPurchaseSuccessful(ShopOfferEntity offer)
    {
        if (offer.Sku == noAdsOffer.Id) Disable();
    }
}
