using System.Text.Json.Serialization;

namespace Tarnwick.Server.Shop;

/// <summary>An offer that was triggered or bought. Times are Unix seconds, and 0 means none.</summary>
public record struct ShopOfferResponse
{
    [JsonPropertyName("id")] public string Id { get; set; }
    /// <summary>The lifetime of a timed offer, or the cool-down of any other.</summary>
    [JsonPropertyName("timer_id")] public string? TimerId { get; set; }
    [JsonPropertyName("claimed_at")] public long ClaimedAt { get; set; }
    [JsonPropertyName("expire_at")] public long ExpireAt { get; set; }
}
