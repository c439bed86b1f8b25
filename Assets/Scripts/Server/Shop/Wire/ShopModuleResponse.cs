using System.Text.Json.Serialization;

namespace Tarnwick.Server.Shop;

public sealed record ShopModuleDefinitionResponse
{
    [JsonPropertyName("title")] public string Title { get; set; } = "";
    [JsonPropertyName("order")] public int Order { get; set; }
    /// <summary>"Default", "Sequential", "Random" or "Pack".</summary>
    [JsonPropertyName("type")] public string Type { get; set; } = "";
    /// <summary>The seconds after which the offers can be bought again, or 0 for never.</summary>
    [JsonPropertyName("refresh_card_duration")] public int RefreshCardDuration { get; set; }
    [JsonPropertyName("card_count")] public int CardCount { get; set; }
    [JsonPropertyName("offers")] public string[] Offers { get; set; } = [];
}

public record struct ShopModuleResponse
{
    [JsonPropertyName("id")] public string Id { get; set; }
    [JsonPropertyName("timer_id")] public string? TimerId { get; set; }
    /// <summary>The positions, among the module's offers, of those that are on show.</summary>
    [JsonPropertyName("card_indexes")] public int[] CardIndexes { get; set; }
}
