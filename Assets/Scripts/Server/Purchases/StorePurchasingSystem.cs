using System;
using System.Collections.Generic;
using System.Linq;
using System.Net.Http;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.Purchases.Store;
using Tarnwick.Server.Shop;
using Tarnwick.Server.Transport;
using Tarnwick.Utility;
using Tarnwick.Utility.Extensions;
using Utility.Exceptions;

namespace Tarnwick.Server.Purchases;

/// <summary>
/// Joins the platform's store, which takes the money, with the game server, which gives the goods. A payment is only
/// confirmed once the server has accepted its receipt; until then the store reports it again.
/// </summary>
public sealed class StorePurchasingSystem(
    BackendEconomySystem economySystem, ShopSystem shopSystem, IPurchaseStore store, ITransportLogger logger, CancellationToken sessionCanceller)
    : IBackendSystem, IDisposable
{
    private const string EMPTY_LOCALIZED_PRODUCT_PRICE = "???";
    private const float PurchaseTimeout = 5 * 60;
    private readonly StoreProducts _products = new(store, logger);
    private bool _started;
    private Wait? _purchase;

    /// <summary>The server has accepted a payment whose buyer no longer waits, as after a restart.</summary>
    public event Action? OnLateGoods;

    public string Name => "StorePurchasingSystem";

    /// <summary>The platform's store has something to sell.</summary>
    public bool IsInitialized => store.Products.Count > 0;

    /// <summary>A store that can't be reached doesn't keep the player from playing; it is asked again at the next change.</summary>
    public async Task InitializeAsync()
    {
        if (_started) return;
        if (!economySystem.IsInitialized) throw new InvalidOperationException($"Must initialize EconomySystem before {Name} system.");
        _started = true;
        store.OnPurchased += ProcessPurchase;
        store.OnPurchaseFailed += OnPurchaseFailed;
        economySystem.OnChanged += OnStoreChanged;
        if (store.IsTest) logger.WarnFormat("The test store is in use: its prices are not real");
        await economySystem.RefreshStoreAsync(sessionCanceller);
        await SyncProducts();
    }

    public void Dispose()
    {
        store.OnPurchased -= ProcessPurchase;
        store.OnPurchaseFailed -= OnPurchaseFailed;
        economySystem.OnChanged -= OnStoreChanged;
        _purchase?.Result.TrySetCanceled();
    }

    public async Task AddProductsAsync(IEnumerable<ProductDefinition> productDefinitions)
    {
        RequireStore();
        await _products.Add(productDefinitions);
    }

    public string GetLocalizedProductPriceById(string storeItemId)
    {
        if (Find(storeItemId) is { } item) return GetLocalizedProductPrice(item);
        logger.WarnFormat("Store item ID '{0}' not found.", storeItemId);
        return EMPTY_LOCALIZED_PRODUCT_PRICE;
    }

    public string GetLocalizedProductPrice(StoreItem storeItem) =>
        _products.Find(storeItem) is { AvailableToPurchase: true } product ? product.LocalizedPrice : EMPTY_LOCALIZED_PRODUCT_PRICE;

    public async Task<EconomyPurchaseEventArgs> BuyProductByIdAsync(string storeItemId) =>
        await BuyProductAsync(Find(storeItemId) ?? throw new ArgumentException($"Store item ID '{storeItemId}' not found."));

    /// <summary>Ends when the server has given the goods. A purchase that is given up or replaced ends as cancelled.</summary>
    public async Task<EconomyPurchaseEventArgs> BuyProductAsync(StoreItem storeItem)
    {
        var product = ProductToBuy(storeItem);
        if (Owns(product)) return new EconomyPurchaseEventArgs(product, null);
        try
        {
            // The server says no before the player pays. It also learns which item is meant, because the store only reports the product.
            await economySystem.RegisterPurchaseIntentAsync(storeItem.Id, storeItem.Cost.Sku, sessionCanceller);
        }
        catch (ApiResponseException known) when (known.Code == ErrorResponse.AlreadyExists)
        {
            return new EconomyPurchaseEventArgs(product, null);
        }
        _purchase?.Result.TrySetCanceled();
        var purchase = _purchase = new Wait(product.Definition.Id);
        GiveUpLater(purchase).Forget();
        store.Purchase(product);
        return await purchase.Result.Task;
    }

#if DEBUG
    /// <summary>Passes the platform's store by. Only a server in developer mode agrees; otherwise it ends as cancelled.</summary>
    public async Task<EconomyPurchaseEventArgs> BuyProductAsyncDebug(StoreItem storeItem)
    {
        var product = ProductToBuy(storeItem);
        try
        {
            return new EconomyPurchaseEventArgs(product, await economySystem.PurchaseAsync(storeItem.Id, null, sessionCanceller));
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            throw new OperationCanceledException("The server gives nothing without a receipt", failure);
        }
    }
#endif

    public async Task RestorePurchasesAsync()
    {
        RequireStore();
        await store.Restore();
    }

    public override string ToString() => $"IsInitialized: {IsInitialized}, Name: {Name}, ";

    private StoreItem? Find(string id) => economySystem.StoreItems.FirstOrDefault(item => item.Id == id);

    private void RequireStore()
    {
        if (!IsInitialized) throw new InvalidOperationException("The store is not ready yet");
    }

    private Product ProductToBuy(StoreItem storeItem)
    {
        RequireStore();
        if (storeItem.Cost.Sku.Length == 0) throw new ArgumentException($"Store item ID {storeItem.Id} does not have an SKU cost.");
        if (_products.Find(storeItem) is { AvailableToPurchase: true } product) return product;
        logger.WarnFormat("Product '{0}' not found, or unavailable for purchase.", storeItem.Id);
        throw new OperationCanceledException();
    }

    private bool Owns(Product product) => product.Definition.Type is ProductType.NonConsumable
        && shopSystem.Purchases.Values.Any(purchase => purchase.OfferId == product.Definition.Id);

    private void OnStoreChanged() => SyncProducts().Forget();

    private async Task SyncProducts()
    {
        try
        {
            await _products.Sync(economySystem.StoreItems);
        }
        catch (Exception failure) when (failure is TimeoutException or InitializationFailureException)
        {
            logger.ErrorFormat("The purchase service can't be used: {0}", failure);
        }
    }

    private async Task GiveUpLater(Wait purchase)
    {
        await Tasks.Delay(PurchaseTimeout, sessionCanceller, scaled: false);
        purchase.Result.TrySetCanceled();
    }

    private void ProcessPurchase(Product product)
    {
        if (Owns(product)) Complete(new EconomyPurchaseEventArgs(product, null));
        else Redeem(product).Forget();
    }

    private async Task Redeem(Product product)
    {
        try
        {
            await GetGoods(product);
        }
        catch (OperationCanceledException)
        {
            WaitFor(product)?.Result.TrySetCanceled();
        }
        catch (Exception failure)
        {
            logger.ErrorFormat("The receipt of '{0}' was not accepted: {1}", product.Definition.Id, failure);
            WaitFor(product)?.Result.TrySetException(failure);
            if (failure is HttpRequestException) Retry.AfterPause(_ => RedeemAgain(product), sessionCanceller).Forget();
        }
    }

    /// <summary>The player has paid, so the server is asked until it answers.</summary>
    private async Task RedeemAgain(Product product)
    {
        try
        {
            await GetGoods(product);
        }
        catch (HttpRequestException)
        {
            throw new RpcException($"[{Name}] {product.Definition.Id}");
        }
    }

    private async Task GetGoods(Product product)
    {
        RewardPayload? goods = null;
        try
        {
            goods = await economySystem.PurchaseAsync(product.Definition.Id, product.Receipt, sessionCanceller);
        }
        catch (ApiResponseException known) when (known.Code == ErrorResponse.AlreadyExists)
        {
            // The goods were given before, as when a reply got lost. Left open, the payment would come back for ever.
        }
        Complete(new EconomyPurchaseEventArgs(product, goods));
    }

    private void Complete(EconomyPurchaseEventArgs result)
    {
        store.Confirm(result.Event);
        if (WaitFor(result.Event)?.Result.TrySetResult(result) != true) OnLateGoods.TryInvoke();
    }

    private void OnPurchaseFailed(Product product, PurchaseFailureReason reason)
    {
        logger.ErrorFormat("Product '{0}' purchase failed: {1}.", product.Definition.Id, reason);
        WaitFor(product)?.Result.TrySetException(new PurchaseFailureException(reason));
    }

    /// <summary>The buyer of that very product, if anybody waits.</summary>
    private Wait? WaitFor(Product product) => _purchase?.ProductId == product.Definition.Id ? _purchase : null;

    private sealed record Wait(string ProductId)
    {
        public TaskCompletionSource<EconomyPurchaseEventArgs> Result { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);
    }
}
