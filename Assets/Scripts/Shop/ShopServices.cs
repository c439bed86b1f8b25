/*
 * Puts thin services in front of the shop's repositories: each one forwards its calls to the
 * repository it was built with and keeps no state of its own.
 */
using System;

namespace Tarnwick.Shop;

public sealed class ShopOfferService(ShopOfferRepository offers, ShopPurchaseRepository purchases)
{
    /// <summary>The server has sent the state of the offers, changed or not.</summary>
    public event Action? OnUpdated
    {
        // Handlers land directly on the repository's event, so the service has no subscribers to
        // clean up.
        add => offers.OnUpdated += value;
        remove => offers.OnUpdated -= value;
    }

    public ShopOfferEntity[] GetOffers() => offers.Offers();

    public ShopOfferEntity? GetOffer(ShopOfferId id) => offers.Get(id);

    public bool Purchased(ShopOfferId id) => purchases.Purchased(id);
}

public sealed class ShopModuleService(ShopModuleRepository modules)
{
    public ShopModuleEntity[] GetModules() => modules.Modules();
}

public sealed class ShopCatalogService(ShopCatalogRepository catalogs)
{
    public ShopCatalogEntity? GetCatalog(string id) => catalogs.Get(id);

    public ShopCatalogEntity[] GetCatalogs() => catalogs.Get();
}

public sealed class ShopPurchaseHistoryService(ShopPurchaseRepository purchases)
{
    /// <summary>
    /// Copies the purchases into an array, so callers cannot alter the repository's collection
    /// through it.
    /// </summary>
    public Purchase[] GetPurchases() => [.. purchases.Get()];
}
