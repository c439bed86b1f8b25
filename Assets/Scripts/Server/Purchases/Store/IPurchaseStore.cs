using System;
using System.Collections.Generic;
using System.Threading.Tasks;

namespace Tarnwick.Server.Purchases.Store;

/// <summary>
/// The platform's store. A paid purchase is reported, now and at every later start, until it is confirmed. Everything
/// is reported on the game thread, never inside the call that caused it.
/// </summary>
public interface IPurchaseStore
{
    event Action<Product>? OnPurchased;
    event Action<Product, PurchaseFailureReason>? OnPurchaseFailed;

    /// <summary>No money changes hands, and players should know.</summary>
    bool IsTest { get; }

    IReadOnlyCollection<Product> Products { get; }

    /// <summary>May be called again for more. A failure is an <see cref="InitializationFailureException"/>.</summary>
    Task AddProducts(IEnumerable<ProductDefinition> definitions);

    void Purchase(Product product);

    void Confirm(Product product);

    /// <summary>Reports again what the player owns; only some platforms need it.</summary>
    Task Restore();
}
