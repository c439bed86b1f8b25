/*
 * Holds the JSON bodies of the business calls: the state of a business with its components, the
 * requests and the replies. Requests that name just a business share BusinessRequest. Replies that
 * can change items or wallet derive from BusinessInventoryResponse, which BusinessSystem.SendPaid
 * requires in order to announce them. The replies to unlocking and completing carry a business
 * alone.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Tarnwick.Server.Businesses.Payloads.Definitions;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.Timers.Payloads;

namespace Tarnwick.Server.Businesses.Payloads;

/// <summary>The state of one business that the player has unlocked.</summary>
public record struct BusinessPayload
{
    [JsonPropertyName("id")] public string Id { get; set; }
    /// <summary>
    /// BusinessSystem keys its map by this and not by Id, which only names the kind.
    /// </summary>
    [JsonPropertyName("instance_id")] public string InstanceId { get; set; }
    [JsonPropertyName("level")] public int Level { get; set; }
    /// <summary>
    /// Null in a default value, such as the one that a failed lookup gives.
    /// </summary>
    [JsonPropertyName("components")] public Dictionary<string, BusinessComponentPayload> Components { get; set; }
    [JsonPropertyName("stats")] public BusinessStatsDefinition Stats { get; set; }

    /// <summary>The Unix time at which the safe was last emptied. It is 0 until the business is built.</summary>
    [JsonPropertyName("claimed_yield_at")] public long ClaimedYieldAt { get; set; }
}

/// <summary>
/// Like a business, a component has an id for its kind and another for the instance.
/// </summary>
public record struct BusinessComponentPayload
{
    [JsonPropertyName("id")] public string Id { get; set; }
    [JsonPropertyName("instance_id")] public string InstanceId { get; set; }
    [JsonPropertyName("level")] public int Level { get; set; }
    [JsonPropertyName("stats")] public BusinessStatsDefinition Stats { get; set; }
}

/// <summary>Names one placed business by its kind and its instance.</summary>
public abstract record BusinessRequest
{
    [JsonPropertyName("id")] public required string Id { get; set; }
    [JsonPropertyName("instance_id")] public required string InstanceId { get; set; }
}

/// <summary>
/// The request types add no fields, but they keep the compiler from accepting a request meant for
/// another action.
/// </summary>
public sealed record BusinessUnlockRequest : BusinessRequest;

public sealed record BusinessUpgradeRequest : BusinessRequest;

/// <summary>
/// This serves both CompleteAsync and InstantUpgradeAsync; only the procedure tells the server
/// which is meant.
/// </summary>
public sealed record BusinessCompleteRequest : BusinessRequest;

public sealed record BusinessClaimRequest : BusinessRequest;

/// <summary>
/// It doesn't derive from BusinessRequest, because the business goes under "business_id" and
/// "business_instance_id" here, not under "id" and "instance_id".
/// </summary>
public sealed record BusinessComponentUpgradeRequest
{
    [JsonPropertyName("business_id")] public required string BusinessId { get; set; }
    [JsonPropertyName("business_instance_id")] public required string BusinessInstanceId { get; set; }

    /// <summary>The record id, or the whole id "record#instance".</summary>
    [JsonPropertyName("component_id")] public required string ComponentId { get; set; }

    [JsonPropertyName("component_instance_id")] public required string ComponentInstanceId { get; set; }
}

/// <summary>
/// Both members may be null, and BusinessSystem then keeps the value it has.
/// </summary>
public sealed record BusinessRefreshResponse
{
    /// <summary>
    /// The condition concerns writing only: a null configuration is left out of the JSON. Reading
    /// works the same with or without it.
    /// </summary>
    [JsonPropertyName("config"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public BusinessConfig? Config { get; set; }
    [JsonPropertyName("businesses")] public Dictionary<string, BusinessPayload>? Businesses { get; set; }
}

public sealed record BusinessUnlockResponse
{
    /// <summary>
    /// The reply has to contain the business, since its InstanceId becomes a dictionary key, which
    /// can't be null.
    /// </summary>
    [JsonPropertyName("business")] public BusinessPayload Business { get; set; }
}

public sealed record BusinessCompleteResponse
{
    [JsonPropertyName("business")] public BusinessPayload Business { get; set; }
}

/// <summary>The reply to an action that costs or pays something.</summary>
public abstract record BusinessInventoryResponse : IInventoryResponse
{
    /// <summary>
    /// The JSON name is "inventory". Null stands for a reply without this part, and the same holds
    /// for the wallet.
    /// </summary>
    [JsonPropertyName("inventory")] public IReadOnlyDictionary<string, InventoryItemPayload>? Items { get; set; }
    [JsonPropertyName("wallet")] public IReadOnlyDictionary<string, long>? Wallet { get; set; }
}

public sealed record BusinessUpgradeResponse : BusinessInventoryResponse
{
    /// <summary>
    /// When it is null, UpgradeAsync raises no timer event and returns the default value.
    /// </summary>
    [JsonPropertyName("timer")] public TimerPayload? Timer { get; set; }
}

public sealed record BusinessInstantUpgradeResponse : BusinessInventoryResponse
{
    [JsonPropertyName("business")] public BusinessPayload Business { get; set; }
}

public sealed record BusinessComponentUpgradeResponse : BusinessInventoryResponse
{
    [JsonPropertyName("business")] public BusinessPayload Business { get; set; }
}

public sealed record BusinessClaimResponse : BusinessInventoryResponse
{
    /// <summary>
    /// The initializer supplies an empty yield if the reply lacks the field.
    /// </summary>
    [JsonPropertyName("yield")] public ResourcesPayload Yield { get; set; } = new();
}
