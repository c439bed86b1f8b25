using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace Tarnwick.Server.Shop;

/// <summary>Something that the player has bought.</summary>
public record struct ShopPurchaseResponse
{
    [JsonPropertyName("offer_id")] public string OfferId { get; set; }
    /// <summary>The store's product, when real money was paid.</summary>
    [JsonPropertyName("sku")] public string Sku { get; set; }
    [JsonPropertyName("currencies")] public IReadOnlyDictionary<string, long> Currencies { get; set; }
    /// <summary>Unix seconds.</summary>
    [JsonPropertyName("purchased_at")] public long PurchasedAt { get; set; }
}
