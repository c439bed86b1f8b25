/*
 * Carries the bodies of the start and claim requests; both name the item by its instance id, which
 * has to be set on creation.
 */
using System.Text.Json.Serialization;

namespace Tarnwick.Server.ItemUpgrades;

public record struct ItemUpgradeStartRequest
{
    [JsonPropertyName("item_instance_id")] public required string InstanceId { get; set; }

    /// <summary>Null unless a piece of gear is boosted.</summary>
    [JsonPropertyName("burn_items")] public string[]? BurnedItemInstanceIds { get; set; }
}

public record struct ItemUpgradeClaimRequest
{
    [JsonPropertyName("item_instance_id")] public required string InstanceId { get; set; }
}
