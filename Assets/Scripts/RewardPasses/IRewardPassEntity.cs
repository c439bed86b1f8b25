namespace Tarnwick.RewardPasses;

/// <summary>A track of rewards that the player climbs.</summary>
// TODO: Reward passes are not built yet, so this has no members.
public interface IRewardPassEntity;
