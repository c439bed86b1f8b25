using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;

namespace Tarnwick.Worlds.Locations.Raids;

public readonly record struct RaidId(string Value, string DistrictId, string CityId) : ILocationId;

/// <summary>A run that can be repeated at will, and so keeps no progress.</summary>
public sealed class RaidLocationEntity(RaidId id, LocationProperties properties) : RunLocationEntity(id, properties)
{
    public required RaidRushConfig RushConfig { get; init; }
}

/// <summary>The terms for taking a raid's reward without playing it.</summary>
public sealed record RaidRushConfig(RewardDefinition BaseRewardDefinition, RewardDefinition BonusRewardDefinition, ItemContainer[] RequiredEnergy)
{
    public bool EnoughEnergy => RequiredEnergy.Affordable();
}
