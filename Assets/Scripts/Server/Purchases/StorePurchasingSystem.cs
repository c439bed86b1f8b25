using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Purchases.Store;
using Tarnwick.Server.Shop;
using Tarnwick.Server.Transport;

namespace Tarnwick.Server.Purchases;

/// <summary>
/// Joins the platform's store, which takes the money, with the game server, which gives the goods. A payment is only
/// confirmed once the server has accepted its receipt; until then the store reports it again.
/// </summary>
public sealed class StorePurchasingSystem(BackendEconomySystem economySystem, ShopSystem shopSystem, IPurchaseStore store, ITransportLogger logger)
    : IBackendSystem, IDisposable
{
    private const string EMPTY_LOCALIZED_PRODUCT_PRICE = "???";
    private const string ProductTypeProperty = "product_type";
    private static readonly TimeSpan InitializeTimeout = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan PurchaseTimeout = TimeSpan.FromMinutes(5);
    private readonly SemaphoreSlim _syncing = new(1);
    private Wait? _purchase;

    public string Name => "StorePurchasingSystem";

    public bool IsInitialized { get; private set; }

    /// <summary>A store that can't be reached doesn't keep the player from playing.</summary>
    public async Task InitializeAsync()
    {
        if (IsInitialized) return;
        if (!economySystem.IsInitialized) throw new InvalidOperationException($"Must initialize EconomySystem before {Name} system.");
        await economySystem.RefreshStoreAsync(App.Exit);
        store.OnPurchased += ProcessPurchase;
        store.OnPurchaseFailed += OnPurchaseFailed;
        economySystem.OnChanged += OnStoreChanged;
        if (store.IsTest) logger.WarnFormat("The test store is in use: its prices are not real");
        try
        {
            await AddMissingProducts().WaitAsync(InitializeTimeout);
        }
        catch (Exception failure) when (failure is TimeoutException or InitializationFailureException)
        {
            logger.ErrorFormat("The purchase service can't be used: {0}", failure);
        }
    }

    public void Dispose()
    {
        store.OnPurchased -= ProcessPurchase;
        store.OnPurchaseFailed -= OnPurchaseFailed;
        economySystem.OnChanged -= OnStoreChanged;
        _purchase?.Result.TrySetCanceled();
    }

    public string GetLocalizedProductPriceById(string storeItemId)
    {
        if (Find(storeItemId) is { } item) return GetLocalizedProductPrice(item);
        logger.WarnFormat("Store item ID '{0}' not found.", storeItemId);
        return EMPTY_LOCALIZED_PRODUCT_PRICE;
    }

    public string GetLocalizedProductPrice(StoreItem storeItem) =>
        FindProduct(storeItem) is { AvailableToPurchase: true } product ? product.LocalizedPrice : EMPTY_LOCALIZED_PRODUCT_PRICE;

    public Task<EconomyPurchaseEventArgs> BuyProductByIdAsync(string storeItemId) => Find(storeItemId) is { } item
        ? BuyProductAsync(item)
        : throw new ArgumentException($"Store item ID '{storeItemId}' not found.");

    /// <summary>Ends when the server has given the goods. A purchase that is given up or replaced ends as cancelled.</summary>
    public async Task<EconomyPurchaseEventArgs> BuyProductAsync(StoreItem storeItem)
    {
        if (!IsInitialized) throw new InvalidOperationException("The store is not ready yet");
        if (storeItem.Cost.Sku.Length == 0) throw new ArgumentException($"Store item ID {storeItem.Id} does not have an SKU cost.");
        if (FindProduct(storeItem) is not { AvailableToPurchase: true } product)
        {
            logger.WarnFormat("Product '{0}' not found, or unavailable for purchase.", storeItem.Id);
            throw new OperationCanceledException();
        }
        // The store only reports the product: where several items share it, the server must know beforehand which one is meant.
        if (economySystem.StoreItems.Any(other => other.Id != storeItem.Id && other.Cost.Sku == storeItem.Cost.Sku))
            await economySystem.RegisterPurchaseIntentAsync(storeItem.Id, storeItem.Cost.Sku, App.Exit);
        _purchase?.Result.TrySetCanceled();
        var purchase = _purchase = new Wait(product.Definition.Id);
        store.Purchase(product);
        try
        {
            return await purchase.Result.Task.WaitAsync(PurchaseTimeout);
        }
        catch (TimeoutException)
        {
            throw new OperationCanceledException("The store didn't answer in time");
        }
    }

    public Task RestorePurchasesAsync() =>
        IsInitialized ? store.Restore() : throw new InvalidOperationException("The store is not ready yet");

    public override string ToString() => $"IsInitialized: {IsInitialized}, Name: {Name}, ";

    private StoreItem? Find(string id) => economySystem.StoreItems.FirstOrDefault(item => item.Id == id);

    private Product? FindProduct(StoreItem item) => item.Cost.Sku.Length == 0
        ? null
        : store.Products.FirstOrDefault(product => product.Definition.StoreSpecificId == item.Cost.Sku);

    private void OnStoreChanged() => AddMissingProducts().Forget();

    private async Task AddMissingProducts()
    {
        await _syncing.WaitAsync();
        try
        {
            var missing = economySystem.StoreItems.Where(item => item.Cost.Sku.Length > 0 && FindProduct(item) is null)
                .DistinctBy(item => item.Cost.Sku).Select(Define).ToArray();
            if (missing.Length > 0) await store.AddProducts(missing);
            IsInitialized = store.Products.Count > 0;
        }
        finally
        {
            _syncing.Release();
        }
    }

    private ProductDefinition Define(StoreItem item)
    {
        if (!item.AdditionalProperties.TryGetValue(ProductTypeProperty, out var text))
            logger.ErrorFormat("Store item '{0}' says nothing about its product type; it is sold as a consumable", item.Id);
        return new ProductDefinition(item.Id, item.Cost.Sku, Enum.TryParse<ProductType>(text, out var type) ? type : ProductType.Consumable);
    }

    private void ProcessPurchase(Product product)
    {
        var owned = product.Definition.Type is ProductType.NonConsumable
            && shopSystem.Purchases.Values.Any(purchase => purchase.OfferId == product.Definition.Id);
        if (owned) Complete(product, new EconomyPurchaseEventArgs(product, null));
        else Redeem(product).Forget();
    }

    private async Task Redeem(Product product)
    {
        try
        {
            var reward = await economySystem.PurchaseAsync(product.Definition.Id, product.Receipt, App.Exit);
            Complete(product, new EconomyPurchaseEventArgs(product, reward));
        }
        catch (OperationCanceledException)
        {
            WaitFor(product)?.Result.TrySetCanceled();
        }
        catch (Exception failure)
        {
            logger.ErrorFormat("The receipt of '{0}' was not accepted: {1}", product.Definition.Id, failure);
            WaitFor(product)?.Result.TrySetException(failure);
        }
    }

    private void Complete(Product product, EconomyPurchaseEventArgs result)
    {
        store.Confirm(product);
        WaitFor(product)?.Result.TrySetResult(result);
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
