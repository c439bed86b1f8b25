using System;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;

namespace Tarnwick.Rewards.Generators;

/// <summary>Produces its reward once in every period. In the group "campaign" its id is that of a district.</summary>
public sealed class RewardGeneratorEntity(string id, Reward reward, int generationPeriod)
{
    public string Id => id;
    public Reward Reward => reward;

    /// <summary>In seconds.</summary>
    public int GenerationPeriod => generationPeriod;

    public DateTime ClaimedAt { get; private set; }

    public Reward PerHourReward => GetRewardInPeriod(RewardGeneratorGroupEntity.SECONDS_IN_HOUR);

    public Reward GetRewardInPeriod(int seconds) => new([.. ItemContainer.Create(reward.Items, generationPeriod > 0 ? seconds / generationPeriod : 0)]);

    public void Claim(DateTime claimedAt) => ClaimedAt = claimedAt;
}
