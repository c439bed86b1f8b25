namespace Tarnwick.Server.Purchases.Store;

public enum ProductType
{
    Consumable = 0,
    NonConsumable = 1,
    Subscription = 2,
}

/// <summary>Something sold for real money: our id, and the id under which the platform's store knows it.</summary>
public readonly record struct ProductDefinition(string Id, string StoreSpecificId, ProductType Type);

public sealed class Product(ProductDefinition definition, string localizedPrice)
{
    public ProductDefinition Definition { get; } = definition;
    public string LocalizedPrice { get; } = localizedPrice;
    public bool AvailableToPurchase { get; init; } = true;

    /// <summary>Proof of the last payment; none before the first.</summary>
    public string? Receipt { get; internal set; }
}
