using System;
using System.Collections.Generic;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Shop;

// TODO: nothing can be bought yet, the server's purchase history isn't read, and a triggered offer is neither shown nor stored.
public sealed class ShopManager(ShopOfferService offerService)
{
    private readonly HashSet<ShopOfferId> _purchased = [];

    public event Action<ShopOfferEntity>? OnPurchaseSuccessful;
    public event Action<ShopOfferEntity>? OnOfferTriggered;

    public bool Purchased(ShopOfferId id) => _purchased.Contains(id);

    public void Trigger(string id)
    {
        if (offerService.GetOffer(new ShopOfferId(id)) is not { } offer) return;
        offer.Unlocked = true;
        OnOfferTriggered.TryInvoke(offer);
    }

    internal void HandleSuccessfulPurchase(string id)
    {
        if (offerService.GetOffer(new ShopOfferId(id)) is not { } offer) return;
        _purchased.Add(offer.Id);
        OnPurchaseSuccessful.TryInvoke(offer);
    }
}
