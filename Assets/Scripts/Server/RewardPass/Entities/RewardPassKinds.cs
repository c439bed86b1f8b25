/*
 * Ties each kind of pass to its own requirement type, and a tracker picks out its passes by that
 * type. Each entity class hands its base a function that builds a requirement from the parts of a
 * key and a number. A vehicle key sets either the level or the shard and leaves the other 0:
 * "veh-ventura-shards" with 3 gives the id "veh-ventura", level 0 and shard 3.
 */
namespace Tarnwick.Server.RewardPass.Entities;

public interface IRewardPassRequirement
{
    string Id { get; }
}

public readonly record struct RewardPassRequirement(string Id, int Level) : IRewardPassRequirement;

public readonly record struct RewardPassRequirementUser(string Id, int Power) : IRewardPassRequirement;

/// <param name="Shard">The star level.</param>
public readonly record struct RewardPassRequirementVehicle(string Id, int Level, int Shard) : IRewardPassRequirement;

public readonly record struct RewardPassRequirementCampaign(string Id, int DistrictCount) : IRewardPassRequirement;

/// <summary>Its keys are business ids, such as "bus-bakery".</summary>
public sealed class RewardPassEntityBusiness(RewardPassPayloadEntityParams about)
    : RewardPassEntity<RewardPassRequirement>(about, (key, level) => new($"{key[0]}-{key[1]}", level));

/// <summary>
/// Only the first part of the key is kept, as the id; the tracker compares the power alone.
/// </summary>
public sealed class RewardPassEntityUser(RewardPassPayloadEntityParams about)
    : RewardPassEntity<RewardPassRequirementUser>(about, (key, power) => new(key[0], power));

/// <summary>Its keys read "veh-ventura-level" or "veh-ventura-shards".</summary>
public sealed class RewardPassEntityVehicle(RewardPassPayloadEntityParams about) : RewardPassEntity<RewardPassRequirementVehicle>(
    about, (key, value) => new($"{key[0]}-{key[1]}", key[2] == "level" ? value : 0, key[2] == "shards" ? value : 0));

public sealed class RewardPassEntityCampaign(RewardPassPayloadEntityParams about)
    : RewardPassEntity<RewardPassRequirementCampaign>(about, (key, districts) => new(key[0], districts));
