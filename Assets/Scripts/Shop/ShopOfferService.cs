using System.Collections.Generic;
using Tarnwick.AssetManagement;

namespace Tarnwick.Shop;

// TODO: offers must come from the server's store. For now each offer record yields an empty one.
public sealed class ShopOfferService(AssetManager assetManager)
{
    private readonly Dictionary<ShopOfferId, ShopOfferEntity> _offers = [];

    public ShopOfferEntity? GetOffer(ShopOfferId id)
    {
        if (!_offers.ContainsKey(id) && assetManager.Database.Contains(id)) _offers[id] = new ShopOfferEntity(id, id);
        return _offers.GetValueOrDefault(id);
    }
}
