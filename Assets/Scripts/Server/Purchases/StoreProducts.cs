/*
 * Matches items of the game's store to products of the platform's store by SKU, and adds the
 * products that are missing. Sync filters the items, turns them into definitions and hands them to
 * Add, which filters again by product ID before it calls the store. Find searches the store's own
 * list on each call, so nothing here can go stale.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Purchases.Store;
using Tarnwick.Server.Transport;

namespace Tarnwick.Server.Purchases;

/// <summary>Sees to it that the platform's store has one product for every product code of the game's store.</summary>
internal sealed class StoreProducts(IPurchaseStore store, ITransportLogger logger)
{
    private const string ProductTypeProperty = "product_type";
    /// <summary>
    /// When this runs out, Add and Sync end with a TimeoutException, but the store's own call isn't
    /// cancelled by it.
    /// </summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);
    /// <summary>
    /// Lets one Sync run at a time, so the next one looks for missing products only after the first
    /// has ended. A direct Add doesn't take it.
    /// </summary>
    private readonly SemaphoreSlim _syncing = new(1);

    public Product? Find(StoreItem item) => item.Cost.Sku.Length == 0
        ? null
        : store.Products.FirstOrDefault(product => product.Definition.StoreSpecificId == item.Cost.Sku);

    /// <summary>Items that share a code share the product of the first of them.</summary>
    public async Task Sync(IEnumerable<StoreItem> items)
    {
        await _syncing.WaitAsync();
        try
        {
            // The query is lazy: Find runs while Add loops, still under the semaphore.
            await Add(items.Where(item => item.Cost.Sku.Length > 0 && Find(item) is null).DistinctBy(item => item.Cost.Sku).Select(Define));
        }
        finally
        {
            _syncing.Release();
        }
    }

    public async Task Add(IEnumerable<ProductDefinition> definitions)
    {
        var missing = new List<ProductDefinition>();
        foreach (var definition in definitions)
        {
            if (store.Products.Any(product => product.Definition.Id == definition.Id))
                logger.WarnFormat("Product ID '{0}' already in store controller.", definition.Id);
            else missing.Add(definition);
        }
        if (missing.Count == 0) return;
        await store.AddProducts(missing).WaitAsync(Patience);
        foreach (var added in missing) logger.InfoFormat("Added store item '{0}' with SKU '{1}'.", added.Id, added.StoreSpecificId);
    }

    private ProductDefinition Define(StoreItem item)
    {
        if (!item.AdditionalProperties.TryGetValue(ProductTypeProperty, out var text))
            logger.ErrorFormat("Store item '{0}' says nothing about its product type; it is sold as a consumable", item.Id);
        // TryParse also takes bare numbers, so IsDefined turns away those that match no type.
        // Missing text ends as Consumable too.
        var type = Enum.TryParse<ProductType>(text, out var named) && Enum.IsDefined(named) ? named : ProductType.Consumable;
        return new ProductDefinition(item.Id, item.Cost.Sku, type);
    }
}
