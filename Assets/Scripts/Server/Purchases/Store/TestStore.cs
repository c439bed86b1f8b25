using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.Purchases.Store;

/// <summary>Sells everything for nothing, and says so where the price stands.</summary>
public sealed class TestStore : IPurchaseStore
{
    private const string Price = "Test";
    private readonly Dictionary<string, Product> _products = [];

    public event Action<Product>? OnPurchased;

    public event Action<Product, PurchaseFailureReason>? OnPurchaseFailed;

    public bool IsTest => true;

    public IReadOnlyCollection<Product> Products => _products.Values;

    public Task AddProducts(IEnumerable<ProductDefinition> definitions)
    {
        foreach (var definition in definitions) _products.TryAdd(definition.Id, new Product(definition, Price));
        return Task.CompletedTask;
    }

    public void Purchase(Product product) => MainThread.Post(() =>
    {
        if (!_products.ContainsValue(product))
        {
            OnPurchaseFailed?.Invoke(product, PurchaseFailureReason.ProductUnavailable);
            return;
        }
        product.Receipt = $"test-{Guid.NewGuid()}";
        OnPurchased.TryInvoke(product);
    });

    public void Confirm(Product product) => product.Receipt = null;

    public Task Restore() => Task.CompletedTask;
}
