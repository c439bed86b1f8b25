using System;
using Engine;
using Tarnwick.Ads;
using Tarnwick.Shop;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds.Locations;
using Tarnwick.Worlds.Locations.Raids;
using Tarnwick.Worlds.Locations.Riots;

namespace Tarnwick.UIManagement.Popups.CityLevelEnded;

/// <summary>The two ways to more resources on the result: an advert for this run, or an offer for all runs.</summary>
public sealed class CityLevelEndedPopupBonus : CanvasComponent
{
    private AdsManager _adsManager = null!;
    private ShopManager _shopManager = null!;
    private string _placement = "";
    private bool _watching;

    [Authored(Required = true)] private SceneObject buttons = null!;
    [Authored(Required = true)] private ServerButton adButton = null!;
    [Authored(Required = true)] private ShopOfferRecord bonusResourcesOffer = null!;

    /// <summary>Raised at most once, when the player has won the bonus on this result.</summary>
    public event Action? OnWon;

    public bool Activated { get; private set; }

    /// <summary>The bonus can still be won.</summary>
    public bool Offered => buttons.ActiveSelf;

    public void Construct(AdsManager adsManager, ShopManager shopManager) => (_adsManager, _shopManager) = (adsManager, shopManager);

    /// <summary>Activates the bonus for a player who owns the offer, and shows the buttons to any other.</summary>
    public void Offer(ILocationId? location)
    {
        _placement = location switch { RaidId => AdPlacements.RaidBonusLoot, RiotId => AdPlacements.RiotBonusLoot, _ => AdPlacements.HeistBonusLoot };
        Activated = _shopManager.Purchased(new ShopOfferId(bonusResourcesOffer.Id));
        buttons.SetActive(!Activated);
    }

    /// <summary>A claim may have reached the server even if it failed, so the bonus can't change after the first one.</summary>
    public void Withdraw() => buttons.SetActive(false);

    [Callable]
    public void OnClickWatchAD()
    {
        if (_watching || !adButton.CheckReady()) return;
        _watching = true;
        _adsManager.Show(_placement, OnWatched, () => _watching = adButton.Refuse("No Ads Available"));
    }

    [Callable]
    public void OnClickShowOffer() => _shopManager.Trigger(bonusResourcesOffer.Id, asked: true);

    protected override void Waking() =>
        new Subscriptions(this).Add(() => _shopManager.OnPurchaseSuccessful += OnPurchased, () => _shopManager.OnPurchaseSuccessful -= OnPurchased);

    private void OnWatched(bool earned)
    {
        _watching = false;
        if (earned && this.IsAlive()) Win();
    }

    private void OnPurchased(ShopOfferEntity offer)
    {
        if (offer.Id.Value == bonusResourcesOffer.Id) Win();
    }

    private void Win()
    {
        if (!Offered) return;
        Withdraw();
        Activated = true;
        OnWon.TryInvoke();
    }
}
