namespace Tarnwick.Shop;

// TODO: cost, rewards, appearance, chain and timer of an offer are missing.
public sealed class ShopOfferEntity(ShopOfferId id, string sku)
{
    public ShopOfferId Id => id;

    /// <summary>The product id in the platform's store; empty for offers that aren't sold there.</summary>
    public string Sku => sku;

    public bool Unlocked { get; set; }
}
