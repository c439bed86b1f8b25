using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Server.RewardPass.Entities;
using Tarnwick.Server.RewardPass.Payloads;

namespace Tarnwick.Server.RewardPass;

/// <summary>Creates the passes, and patches them after each call that succeeds.</summary>
public sealed class RewardPassRepository(RewardPassSystem system, RewardPassFactory factory)
{
    public async Task<List<IRewardPassEntity>> GetAllAsync(CancellationToken canceller) =>
        [.. (await system.GetAllAsync(canceller)).Select(factory.Create).OfType<IRewardPassEntity>()];

    public Task SetProgressAsync(IRewardPassEntity pass, CancellationToken canceller) =>
        system.SetProgressAsync(new() { [pass.Id] = pass.Progress }, canceller);

    public async Task<ItemContainer[]> ClaimAsync(IRewardPassEntity pass, CancellationToken canceller)
    {
        var due = pass.Tiers.Index().Where(tier => tier.Item.Unlocked).Select(tier => new RewardPassPayloadClaim.RewardTier
        {
            TierId = tier.Index,
            Rewards = [.. Enumerable.Range(0, pass.MaxProgress).Where(tier.Item.Claimable)],
        }).ToList();
        await system.ClaimAsync(pass.Id, due, canceller);
        pass.Patch(new RewardPassPayloadPatch(ClaimedTiers: due));
        return [.. due.SelectMany(tier => tier.Rewards.SelectMany(level => pass.Tiers[tier.TierId].Rewards[level].Reward.Items))];
    }

    public async Task Unlock(IRewardPassEntity pass, List<int> tiers, CancellationToken canceller)
    {
        await system.UnlockAsync(pass.Id, tiers, canceller);
        pass.Patch(new RewardPassPayloadPatch(UnlockedTiers: tiers));
    }
}
