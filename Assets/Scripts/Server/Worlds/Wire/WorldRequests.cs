/*
 * Holds the arguments of the world calls, one struct for each call, which WorldSystem passes on to
 * the server unchanged. Ids are required, so forgetting one in an initializer doesn't compile,
 * while the flags default to false. Being record structs, they compare by value, and WorldSystem
 * leans on this when it names an earlier call by building an equal request. A new field of a type
 * that compares by reference, such as an array, would make equal requests differ.
 */
using System.Text.Json.Serialization;

namespace Tarnwick.Server.Worlds;

public record struct ListWorldLocationsRequest
{
    /// <summary>
    /// When this is false the reply may come without a config, and WorldSystem then keeps the one
    /// it has.
    /// </summary>
    [JsonPropertyName("include_config")] public bool IncludeConfig { get; set; }
    [JsonPropertyName("reset_riot_started_at")] public bool ResetRiotStartedAt { get; set; }
}

public record struct StartHeistCompletionRequest
{
    [JsonPropertyName("city_id")] public required string CityId { get; set; }
    [JsonPropertyName("district_id")] public required string DistrictId { get; set; }
    [JsonPropertyName("heist_id")] public required string HeistId { get; set; }
}

public record struct StartRiotCompletionRequest
{
    /// <summary>
    /// The riot's id is enough here. The city and district come back in the RiotPayload, which is
    /// what WorldSystem uses to file the answer.
    /// </summary>
    [JsonPropertyName("riot_id")] public required string RiotId { get; set; }
}

public record struct StartRaidCompletionRequest
{
    [JsonPropertyName("city_id")] public required string CityId { get; set; }
    [JsonPropertyName("district_id")] public required string DistrictId { get; set; }
    [JsonPropertyName("raid_id")] public required string RaidId { get; set; }
}

public record struct StartMissionRequest
{
    [JsonPropertyName("city_id")] public required string CityId { get; set; }
    [JsonPropertyName("district_id")] public required string DistrictId { get; set; }
}

public record struct RushRaidCompletionRequest
{
    [JsonPropertyName("city_id")] public required string CityId { get; set; }
    [JsonPropertyName("district_id")] public required string DistrictId { get; set; }
    [JsonPropertyName("raid_id")] public required string RaidId { get; set; }
}

/// <summary>A failed run whose resources the player pays to keep is sent as bought back.</summary>
public record struct CompleteHeistRequest
{
    [JsonPropertyName("city_id")] public required string CityId { get; set; }
    [JsonPropertyName("district_id")] public required string DistrictId { get; set; }
    /// <summary>
    /// WorldSystem also passes this id beside the request when it ends the run, as it does with the
    /// riot's and the raid's id.
    /// </summary>
    [JsonPropertyName("heist_id")] public required string HeistId { get; set; }
    [JsonPropertyName("with_bonus")] public bool WithBonus { get; set; }
    [JsonPropertyName("bought_back")] public bool BoughtBack { get; set; }
}

public record struct CompleteRiotRequest
{
    [JsonPropertyName("riot_id")] public required string RiotId { get; set; }
    [JsonPropertyName("bought_back")] public bool BoughtBack { get; set; }
}

public record struct CompleteRaidRequest
{
    [JsonPropertyName("city_id")] public required string CityId { get; set; }
    [JsonPropertyName("district_id")] public required string DistrictId { get; set; }
    [JsonPropertyName("raid_id")] public required string RaidId { get; set; }
    [JsonPropertyName("with_bonus")] public bool WithBonus { get; set; }
    [JsonPropertyName("bought_back")] public bool BoughtBack { get; set; }
}

public record struct ClaimRiotRequest
{
    [JsonPropertyName("riot_id")] public required string RiotId { get; set; }
}

/// <summary>
/// Has the same two ids as StartMissionRequest, which lets WorldSystem rebuild the start's request
/// from a claim and forget that call.
/// </summary>
public record struct ClaimMissionRequest
{
    [JsonPropertyName("city_id")] public required string CityId { get; set; }
    [JsonPropertyName("district_id")] public required string DistrictId { get; set; }
}

public record struct ClaimDistrictRequest
{
    [JsonPropertyName("city_id")] public required string CityId { get; set; }
    [JsonPropertyName("district_id")] public required string DistrictId { get; set; }
}
