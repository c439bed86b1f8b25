/*
 * Holds the question and the answer of the shop calls. ShopGetRequest has one flag for each of the
 * six maps in ShopGetResponse, and the JSON names match: "include_offers" belongs to "offers". A
 * map that is null is left out of the written JSON.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace Tarnwick.Server.Shop;

/// <summary>
/// A default value has every flag false and so names no map at all.
/// </summary>
public record struct ShopGetRequest
{
    /// <summary>
    /// Starts from a copy of Catalogs and sets the four other flags, so all six are true. A flag
    /// that is added to Catalogs is set here too.
    /// </summary>
    public static ShopGetRequest Everything => Catalogs with
    {
        IncludeModuleCodex = true, IncludeModule = true, IncludeOffers = true, IncludePurchaseHistory = true,
    };

    /// <summary>
    /// The module, offer and purchase flags stay false.
    /// </summary>
    public static ShopGetRequest Catalogs => new() { IncludeCatalogsCodex = true, IncludeCatalogs = true };

    [JsonPropertyName("include_modules_codex")] public bool IncludeModuleCodex { get; set; }
    [JsonPropertyName("include_modules")] public bool IncludeModule { get; set; }
    [JsonPropertyName("include_offers")] public bool IncludeOffers { get; set; }
    [JsonPropertyName("include_catalogs_codex")] public bool IncludeCatalogsCodex { get; set; }
    [JsonPropertyName("include_catalogs")] public bool IncludeCatalogs { get; set; }
    [JsonPropertyName("include_purchase_history")] public bool IncludePurchaseHistory { get; set; }
}

/// <summary>The reply of every shop procedure. A map is either complete or null.</summary>
public record struct ShopGetResponse
{
    /// <summary>
    /// Only null is left out when writing. An empty map is still written as {}, so "none there" and
    /// "not given" stay different, here and in the maps below.
    /// </summary>
    [JsonPropertyName("modules_codex"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public IReadOnlyDictionary<string, ShopModuleDefinitionResponse>? ModuleCodex { get; set; }

    [JsonPropertyName("modules"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public IReadOnlyDictionary<string, ShopModuleResponse>? Modules { get; set; }

    [JsonPropertyName("offers"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public IReadOnlyDictionary<string, ShopOfferResponse>? Offers { get; set; }

    [JsonPropertyName("catalogs_codex"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public IReadOnlyDictionary<string, ShopCatalogCodexResponse>? CatalogsCodex { get; set; }

    [JsonPropertyName("catalogs"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public IReadOnlyDictionary<string, ShopCatalogResponse>? Catalogs { get; set; }

    [JsonPropertyName("purchase_history"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public IReadOnlyDictionary<string, ShopPurchaseResponse>? Purchases { get; set; }
}
