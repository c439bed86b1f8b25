using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Features;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Shop;

// TODO: nothing can be bought yet, the server's purchase history isn't read, and a triggered offer is neither shown nor stored.
public sealed class ShopManager(ShopOfferService offerService, FeatureService featureService) : IInitialize
{
    private readonly HashSet<ShopOfferId> _purchased = [];

    public event Action<ShopOfferEntity>? OnPurchaseSuccessful;
    public event Action<ShopOfferEntity>? OnPurchaseFailed;
    public event Action<ShopOfferEntity>? OnPurchasePending;
    public event Action<ShopOfferEntity>? OnOfferTriggered;
    public event Action? OnUnlocked;

    public bool Unlocked => featureService.Unlocked(FeatureConstants.SHOP);

    public void Initialize() => featureService.OnUnlocked += feature =>
    {
        if (feature == FeatureConstants.SHOP) OnUnlocked.TryInvoke();
    };

    // TODO: No item has offers yet.
    public bool TryGetShopOfferRecords(ItemId itemId, out IEnumerable<ShopOfferRecord> records)
    {
        records = [];
        return false;
    }

    public bool Purchased(ShopOfferId id) => _purchased.Contains(id);

    public void Trigger(string id)
    {
        if (offerService.GetOffer(new ShopOfferId(id)) is not { } offer) return;
        offer.Unlocked = true;
        OnOfferTriggered.TryInvoke(offer);
    }

    internal void HandlePurchasePending(string id)
    {
        if (offerService.GetOffer(new ShopOfferId(id)) is { } offer) OnPurchasePending.TryInvoke(offer);
    }

    internal void HandleFailedPurchase(string id)
    {
        if (offerService.GetOffer(new ShopOfferId(id)) is { } offer) OnPurchaseFailed.TryInvoke(offer);
    }

    internal void HandleSuccessfulPurchase(string id)
    {
        if (offerService.GetOffer(new ShopOfferId(id)) is not { } offer) return;
        _purchased.Add(offer.Id);
        OnPurchaseSuccessful.TryInvoke(offer);
    }
}
