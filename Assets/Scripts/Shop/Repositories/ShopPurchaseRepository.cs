using System;
using System.Collections.Generic;
using System.Linq;
using Corvane.Utility;
using Engine;
using Tarnwick.Server.Shop;

namespace Tarnwick.Shop;

public readonly record struct Purchase(string Id, ShopOfferId OfferId, ProductId Sku, IReadOnlyDictionary<string, long> Currencies, DateTime PurchaseAt);

/// <summary>Mirrors the purchase history. The server keeps the latest purchase of each offer for good.</summary>
public sealed class ShopPurchaseRepository(ShopSystem system) : IInitialize, IDisposable
{
    // The booster asks on every strike, so the answer is kept in a set.
    private HashSet<string>? _purchased;

    public void Initialize() => system.OnPurchasesUpdated += Forget;

    public void Dispose() => system.OnPurchasesUpdated -= Forget;

    public IEnumerable<Purchase> Get() => system.Purchases.Select(entry => new Purchase(
        entry.Key, new ShopOfferId(entry.Value.OfferId), new ProductId(entry.Value.Sku), entry.Value.Currencies, entry.Value.PurchasedAt.FromUnixTimestamp()));

    public bool Purchased(ShopOfferId id) => (_purchased ??= [.. system.Purchases.Values.Select(purchase => purchase.OfferId)]).Contains(id.Value);

    private void Forget() => _purchased = null;
}
