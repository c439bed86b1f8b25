using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Server.Backend;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.Purchases.Store;

/// <summary>
/// Gives everything for nothing, and says so where the price stands. Like a real store it remembers open payments. The game server limits
/// the daily gifts with the quota "quota-gift".
/// </summary>
public sealed class TestStore : IPurchaseStore
{
    private const string Price = "FREE";
    private readonly Dictionary<string, Product> _products = [];

    public event Action<Product>? OnPurchased;

    public event Action<Product, PurchaseFailureReason>? OnPurchaseFailed;

    public bool IsTest => true;

    public IReadOnlyCollection<Product> Products => _products.Values;

    public Task AddProducts(IEnumerable<ProductDefinition> definitions)
    {
        foreach (var definition in definitions)
        {
            var product = new Product(definition, Price);
            if (_products.TryAdd(definition.Id, product) && Preferences.Has(OpenPayment(product))) Purchase(product);
        }
        return Task.CompletedTask;
    }

    /// <summary>A payment that is still open is reported again in place of a new one.</summary>
    public void Purchase(Product product) => MainThread.Post(() =>
    {
        if (!_products.ContainsValue(product))
        {
            OnPurchaseFailed.TryInvoke(product, PurchaseFailureReason.ProductUnavailable);
            return;
        }
        if (!Preferences.Has(OpenPayment(product))) Preferences.Set(OpenPayment(product), TestReceipt.Create(product.Definition.StoreSpecificId));
        Preferences.Save();
        product.Receipt = Preferences.GetText(OpenPayment(product));
        OnPurchased.TryInvoke(product);
    });

    public void Confirm(Product product)
    {
        Preferences.Delete(OpenPayment(product));
        Preferences.Save();
    }

    /// <summary>Nothing to do: what the player owns is kept by the game server.</summary>
    public Task Restore() => Task.CompletedTask;

    private static string OpenPayment(Product product) => $"teststore.open.{product.Definition.StoreSpecificId}";
}
