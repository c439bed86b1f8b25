using System.Collections.Generic;
using Tarnwick.Core;

namespace Tarnwick.Server.RewardPass;

public enum RewardPassState
{
    Locked = 0,
    Unlocked = 1,
    Claimed = 2,
}

/// <summary>The reward of one level in one tier. It unlocks with its level, even while its tier is locked.</summary>
public sealed class RewardPassRewards(RewardPassState state, Reward reward)
{
    public RewardPassState State { get; private set; } = state;
    public Reward Reward => reward;

    public void Unlock()
    {
        if (State == RewardPassState.Locked) State = RewardPassState.Unlocked;
    }

    public void Claim() => State = RewardPassState.Claimed;
}

/// <summary>One track of a pass, with a reward for each level.</summary>
public sealed class RewardPassTier(string id, string title, string description, bool unlocked, IReadOnlyList<RewardPassRewards> rewards)
{
    public string Id => id;
    public string Title => title;
    public string Description => description;
    public bool Unlocked { get; private set; } = unlocked;
    public IReadOnlyList<RewardPassRewards> Rewards => rewards;

    // These three figures only advertise the tier.
    public int TotalFund { get; init; }
    public int BonusPercentage { get; init; }
    public int LevelsUnlock { get; init; }

    public bool Claimable(int level) => Unlocked && rewards[level].State == RewardPassState.Unlocked;

    public void Unlock() => Unlocked = true;
}
