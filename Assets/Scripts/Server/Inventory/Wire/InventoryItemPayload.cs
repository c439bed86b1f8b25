/*
 * Describes one item in the JSON exchanged with the server, and gives code a way to build one from
 * a reward. Create starts from Empty and overwrites what the reward item knows, so the remaining
 * members hold blank values instead of null.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Tarnwick.Server.Backend;

namespace Tarnwick.Server.Inventory;

/// <summary>An item: owned (with its instance id and count) or, in the configuration, the definition of a kind.</summary>
public record struct InventoryItemPayload : IRewardInventoryItem
{
    [JsonPropertyName("id")] public string Id { get; set; }
    [JsonPropertyName("instance_id")] public string InstanceId { get; set; }
    [JsonPropertyName("name")] public string Name { get; set; }
    [JsonPropertyName("description")] public string Description { get; set; }
    [JsonPropertyName("category")] public string Category { get; set; }
    /// <summary>
    /// In an update this is the new total. InventorySystem stores the item while it is above 0 and
    /// removes it otherwise.
    /// </summary>
    [JsonPropertyName("count")] public long Count { get; set; }
    [JsonPropertyName("max_count")] public long MaxCount { get; set; }
    [JsonPropertyName("stackable")] public bool Stackable { get; set; }
    [JsonPropertyName("consumable")] public bool Consumable { get; set; }
    [JsonPropertyName("owned_time_sec")] public long OwnedTimeSec { get; set; }
    [JsonPropertyName("update_time_sec")] public long UpdateTimeSec { get; set; }
    [JsonPropertyName("power")] public long Power { get; set; }
    /// <summary>
    /// A struct has no protection against missing values: for this and the other collections and
    /// strings, a key absent from the JSON leaves null, although the type isn't marked nullable.
    /// </summary>
    [JsonPropertyName("stats")] public IReadOnlyDictionary<string, long> Stats { get; set; }
    [JsonPropertyName("attributes")] public IReadOnlyDictionary<string, long> Attributes { get; set; }
    [JsonPropertyName("string_properties")] public IReadOnlyDictionary<string, string> StringProperties { get; set; }
    [JsonPropertyName("numeric_properties")] public IReadOnlyDictionary<string, double> NumericProperties { get; set; }
    [JsonPropertyName("item_sets")] public IReadOnlyCollection<string> ItemSets { get; set; }
    [JsonPropertyName("consume_available_rewards")] public IAvailableRewards? ConsumeAvailableRewards { get; set; }

    /// <summary>
    /// Fills the strings and collections that a plain default would leave null. Numbers stay 0,
    /// flags false and ConsumeAvailableRewards null. Each read builds new dictionaries, so two
    /// items never share them.
    /// </summary>
    public static InventoryItemPayload Empty => new()
    {
        Id = "",
        InstanceId = "",
        Name = "",
        Description = "",
        Category = "",
        Stats = new Dictionary<string, long>(),
        Attributes = new Dictionary<string, long>(),
        StringProperties = new Dictionary<string, string>(),
        NumericProperties = new Dictionary<string, double>(),
        ItemSets = [],
    };

    /// <summary>
    /// Only the five members below come from the reward item. Name and Category stay blank, Stats
    /// and Attributes empty, and MaxCount 0, so look up such details by Id in the configuration
    /// instead of reading them here.
    /// </summary>
    public static InventoryItemPayload Create(IRewardInventoryItem item) => Empty with
    {
        Id = item.Id,
        InstanceId = item.InstanceId,
        Count = item.Count,
        StringProperties = item.StringProperties,
        NumericProperties = item.NumericProperties,
    };
}
