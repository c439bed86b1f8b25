using System;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Server.Payloads;

namespace Tarnwick.Shop;

/// <summary>The one way to buy a store item. Each event carries the offer's id.</summary>
public interface IPurchaseService
{
    /// <summary>Raised before the buyer's await resumes.</summary>
    event Action<string>? OnPurchaseSuccessful;

    /// <summary>The item is unknown, or the platform's store has rejected the purchase.</summary>
    event Action<string>? OnPurchaseFailure;

    /// <summary>The buyer has stopped waiting for a store purchase, whose result may still come.</summary>
    event Action<string>? OnPurchasePending;

    /// <summary>Buys store products without payment. Only debug builds honour it.</summary>
    bool DebugIap { get; set; }

    /// <summary>
    /// Call it before the advert that pays for an item. The player then gets the item even if the shop has changed its goods when the
    /// advert ends. It fails if the item isn't for sale any more.
    /// </summary>
    Task BeginAdvertAsync(string offerId, CancellationToken canceller);

    /// <summary>Returns what was granted, or null when the player had received a store product before.</summary>
    Task<RewardPayload?> PurchaseAsync(string offerId, CancellationToken canceller);

    void RestorePurchasesAsync();

    string GetLocalizedProductPriceById(string storeItemId);
}
