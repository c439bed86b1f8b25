/*
 * Carries the replies to the upgrade calls, which ItemUpgradeSystem takes apart into its config
 * and its events. The start and claim replies hold the upgraded item by itself and may add further
 * items, which are merged into one update.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.ItemUpgrades.Configs;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.Timers.Payloads;

namespace Tarnwick.Server.ItemUpgrades.Responses;

public record struct ItemUpgradeRefreshResponse
{
    [JsonPropertyName("config"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public ItemUpgradeConfig? Config { get; set; }

    /// <summary>The timers of upgrades that were not claimed yet, by the item's instance id.</summary>
    [JsonPropertyName("item_upgrades")] public IReadOnlyDictionary<string, TimerPayload>? ItemUpgrades { get; set; }
}

public record struct ItemUpgradeStartResponse : IInventoryResponse
{
    [JsonPropertyName("item")] public InventoryItemPayload Item { get; set; }

    /// <summary>
    /// Null when the upgrade took effect at once; StartAsync then returns the default timer and
    /// raises no timer event.
    /// </summary>
    [JsonPropertyName("timer"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public TimerPayload? Timer { get; set; }

    [JsonPropertyName("inventory")] public IReadOnlyDictionary<string, InventoryItemPayload>? Items { get; set; }
    [JsonPropertyName("wallet")] public IReadOnlyDictionary<string, long>? Wallet { get; set; }
}

public record struct ItemUpgradeClaimResponse
{
    /// <summary>
    /// Has to be filled in, because its instance id becomes the key in the items event.
    /// </summary>
    [JsonPropertyName("item")] public InventoryItemPayload Item { get; set; }
    [JsonPropertyName("inventory")] public IReadOnlyDictionary<string, InventoryItemPayload>? Items { get; set; }
}
