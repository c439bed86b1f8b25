/*
 * Describes a shop catalog on the wire twice over: ShopCatalogCodexResponse is its definition,
 * with levels that each hold their own offers, and ShopCatalogResponse is its current state, with
 * the experience, stock and refill times. ShopGetResponse carries both, each in a map of its own.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace Tarnwick.Server.Shop;

public sealed record ShopCatalogCodexResponse
{
    [JsonPropertyName("id")] public string Id { get; set; } = "";
    /// <summary>The seconds between two refills, as decimal text.</summary>
    [JsonPropertyName("stock_refill_schedule")] public string StockRefillSchedule { get; set; } = "";
    /// <summary>
    /// Empty rather than null when the JSON leaves it out, so it can be looped over without a test.
    /// </summary>
    [JsonPropertyName("levels")] public Level[] Levels { get; set; } = [];
    [JsonPropertyName("additional_properties")] public Dictionary<string, string>? AdditionalProperties { get; set; }

    public sealed record Level
    {
        [JsonPropertyName("id")] public string Id { get; set; } = "";
        [JsonPropertyName("title")] public string Title { get; set; } = "";
        /// <summary>
        /// A struct, so a level without constraints in the JSON begins at 0 experience.
        /// </summary>
        [JsonPropertyName("constraints")] public LevelConstraintsResponse Constraints { get; set; }
        [JsonPropertyName("offers")] public Dictionary<string, OfferDetail> Offers { get; set; } = [];
    }

    public record struct LevelConstraintsResponse
    {
        /// <summary>The experience at which the level begins.</summary>
        [JsonPropertyName("min")] public int Min { get; set; }
    }

    public record struct OfferDetail
    {
        [JsonPropertyName("experience")] public int Experience { get; set; }
        /// <summary>A stock of -1 is unlimited.</summary>
        [JsonPropertyName("stock")] public int Stock { get; set; }
        [JsonPropertyName("popular")] public bool Popular { get; set; }
    }
}

public record struct ShopCatalogResponse
{
    /// <summary>
    /// Being part of a struct without initializers, Experience is 0 and Offers is null in a default
    /// value, unlike the empty collections of the codex.
    /// </summary>
    [JsonPropertyName("experience")] public int Experience { get; set; }
    /// <summary>The remaining stock by offer id.</summary>
    [JsonPropertyName("offers")] public IReadOnlyDictionary<string, int> Offers { get; set; }
    [JsonPropertyName("seconds_till_refill")] public int SecondsTillRefill { get; set; }
    [JsonPropertyName("refilled_at")] public long RefilledAt { get; set; }
}
