namespace Tarnwick.Shop;

public sealed record ShopOfferId(string Value)
{
    public static implicit operator string(ShopOfferId id) => id.Value;
}

public sealed record ShopModuleId(string Value)
{
    public static implicit operator string(ShopModuleId id) => id.Value;
}

/// <summary>The code of a product in the platform's store.</summary>
public sealed record ProductId(string Value)
{
    public static implicit operator string(ProductId id) => id.Value;
}
