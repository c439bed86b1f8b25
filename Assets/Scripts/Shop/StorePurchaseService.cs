using System;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.Purchases;
using Tarnwick.Server.Purchases.Store;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Shop;

/// <summary>Buys items with a product code through the platform's store, and all others directly from the server.</summary>
public sealed class StorePurchaseService(ILogger logger, StorePurchasingSystem purchasing, BackendEconomySystem economy) : IPurchaseService
{
    public event Action<string>? OnPurchaseSuccessful;
    public event Action<string>? OnPurchaseFailure;
    public event Action<string>? OnPurchasePending;

    public bool DebugIap { get; set; }

    public Task BeginAdvertAsync(string offerId, CancellationToken canceller) => RpcFailure.Guard(
        nameof(StorePurchaseService), logger, "Failed to begin an advert", () => economy.RegisterPurchaseIntentAsync(offerId, "", canceller));

    public async Task<RewardPayload?> PurchaseAsync(string offerId, CancellationToken canceller)
    {
        RewardPayload? reward = null;
        await RpcFailure.Guard(nameof(StorePurchaseService), logger, "Failed to purchase item", async () => reward = await Buy(offerId, canceller));
        return reward;
    }

    public void RestorePurchasesAsync() => purchasing.RestorePurchasesAsync().Forget();

    public string GetLocalizedProductPriceById(string storeItemId) => purchasing.GetLocalizedProductPriceById(storeItemId);

    private async Task<RewardPayload?> Buy(string offerId, CancellationToken canceller)
    {
        if (economy.StoreItems.FirstOrDefault(item => item.Id == offerId) is not { } item)
        {
            OnPurchaseFailure.TryInvoke(offerId);
            throw new ArgumentException($"Item with ID - {offerId} - not found!");
        }
        if (item.Cost.Sku.Length == 0)
        {
            var reward = await economy.PurchaseAsync(offerId, null, canceller);
            OnPurchaseSuccessful.TryInvoke(offerId);
            return reward;
        }

        // The player may be charged after the caller has given up, so cancelling ends only the wait and not the purchase.
        var purchase = BuyProduct(item);
        try
        {
            return await purchase.WaitAsync(canceller);
        }
        catch (OperationCanceledException) when (!purchase.IsCompleted)
        {
            OnPurchasePending.TryInvoke(offerId);
            throw;
        }
    }

    private async Task<RewardPayload?> BuyProduct(StoreItem item)
    {
        try
        {
#if DEBUG
            var result = await (DebugIap ? purchasing.BuyProductAsyncDebug(item) : purchasing.BuyProductAsync(item));
#else
            var result = await purchasing.BuyProductAsync(item);
#endif
            OnPurchaseSuccessful.TryInvoke(item.Id);
            return result.Acknowledgement;
        }
        catch (PurchaseFailureException)
        {
            OnPurchaseFailure.TryInvoke(item.Id);
            throw;
        }
    }
}
