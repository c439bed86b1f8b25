/*
 * Shapes the server's answers to the world calls, which WorldSystem unpacks into its records and
 * events. Answers that change the player's belongings implement IInventoryResponse, so a single
 * method can announce the items and the wallet for all of them. Reference members are nullable
 * because the server may leave them out, and WorldSystem decides what a gap means: a missing list
 * counts as empty, a missing reward becomes the empty reward, and a missing config keeps the
 * previous one.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.Timers.Payloads;

namespace Tarnwick.Server.Worlds;

public record struct ListWorldLocationsResponse
{
    /// <summary>
    /// The condition matters only for writing, where a null config is left out altogether. In
    /// reading, a missing key and an explicit null both give null.
    /// </summary>
    [JsonPropertyName("config"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public WorldConfigPayload? Config { get; set; }

    [JsonPropertyName("districts")] public DistrictPayload[]? Districts { get; set; }
    [JsonPropertyName("heists")] public HeistPayload[]? Heists { get; set; }
    [JsonPropertyName("riots")] public RiotPayload[]? Riots { get; set; }
    [JsonPropertyName("missions")] public MissionPayload[]? Missions { get; set; }
}

public record struct StartMissionResponse
{
    [JsonPropertyName("timer")] public TimerPayload Timer { get; set; }
    /// <summary>
    /// The wire name differs from MissionPayload, which sends its slot as "index", so the two
    /// attributes can't be swapped.
    /// </summary>
    [JsonPropertyName("slot_index")] public int SlotIndex { get; set; }
}

public record struct RushRaidCompletionResponse : IInventoryResponse
{
    [JsonPropertyName("reward")] public RewardPayload? Reward { get; set; }
    /// <summary>
    /// Named Items in C# but "inventory" on the wire. The wallet beside it maps a string key to a
    /// long amount.
    /// </summary>
    [JsonPropertyName("inventory")] public IReadOnlyDictionary<string, InventoryItemPayload>? Items { get; set; }
    [JsonPropertyName("wallet")] public IReadOnlyDictionary<string, long>? Wallet { get; set; }
}

public record struct CompleteHeistResponse : IInventoryResponse
{
    [JsonPropertyName("heists")] public HeistPayload[]? Heists { get; set; }
    /// <summary>
    /// Null unless the server reports a district along with the heist. WorldSystem then neither
    /// stores a district nor raises its event.
    /// </summary>
    [JsonPropertyName("completed_district")] public DistrictPayload? CompletedDistrict { get; set; }
    [JsonPropertyName("reward")] public RewardPayload? Reward { get; set; }
    [JsonPropertyName("inventory")] public IReadOnlyDictionary<string, InventoryItemPayload>? Items { get; set; }
    [JsonPropertyName("wallet")] public IReadOnlyDictionary<string, long>? Wallet { get; set; }
}

/// <summary>
/// Brings no reward, items or wallet, so it goes through the riot path of WorldSystem and announces
/// nothing but riots.
/// </summary>
public record struct CompleteRiotResponse
{
    [JsonPropertyName("riots")] public RiotPayload[]? Riots { get; set; }
}

public record struct CompleteRaidResponse : IInventoryResponse
{
    [JsonPropertyName("reward")] public RewardPayload? Reward { get; set; }
    [JsonPropertyName("inventory")] public IReadOnlyDictionary<string, InventoryItemPayload>? Items { get; set; }
    [JsonPropertyName("wallet")] public IReadOnlyDictionary<string, long>? Wallet { get; set; }
}

public record struct ClaimRiotResponse
{
    [JsonPropertyName("riots")] public RiotPayload[]? Riots { get; set; }
}

public record struct ClaimMissionResponse : IInventoryResponse
{
    [JsonPropertyName("reward")] public RewardPayload? Reward { get; set; }
    [JsonPropertyName("inventory")] public IReadOnlyDictionary<string, InventoryItemPayload>? Items { get; set; }
    [JsonPropertyName("wallet")] public IReadOnlyDictionary<string, long>? Wallet { get; set; }
}

public record struct ClaimDistrictResponse : IInventoryResponse
{
    /// <summary>
    /// May be null even when the claim succeeds. WorldSystem still hands out the reward and
    /// refreshes the income in that case.
    /// </summary>
    [JsonPropertyName("claimed_district")] public DistrictPayload? ClaimedDistrict { get; set; }
    [JsonPropertyName("reward")] public RewardPayload? Reward { get; set; }
    [JsonPropertyName("inventory")] public IReadOnlyDictionary<string, InventoryItemPayload>? Items { get; set; }
    [JsonPropertyName("wallet")] public IReadOnlyDictionary<string, long>? Wallet { get; set; }
}
