/*
 * Stands between the pass entities and the server calls. A claim or an unlock goes through
 * Confirm, and the entity is patched only once the call has succeeded. If the call throws, Confirm
 * starts a background read that patches the same entity with the server's state, and the caller
 * still gets the exception. Entities are changed in place, so the trackers that hold them see the
 * result.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Server.RewardPass.Entities;
using Tarnwick.Server.RewardPass.Payloads;
using Tarnwick.Utility;

namespace Tarnwick.Server.RewardPass;

/// <summary>Creates the passes, and patches them after each call.</summary>
public sealed class RewardPassRepository(RewardPassSystem system, RewardPassFactory factory, CancellationToken sessionCanceller)
{
    /// <summary>
    /// Payloads that the factory turned into null drop out at OfType.
    /// </summary>
    public async Task<List<IRewardPassEntity>> GetAllAsync(CancellationToken canceller) =>
        [.. (await system.GetAllAsync(canceller)).Select(factory.Create).OfType<IRewardPassEntity>()];

    public Task SetProgressAsync(IRewardPassEntity pass, CancellationToken canceller) =>
        system.SetProgressAsync(new() { [pass.Id] = pass.Progress }, canceller);

    public async Task<ItemContainer[]> ClaimAsync(IRewardPassEntity pass, CancellationToken canceller)
    {
        // Tiers and levels are sent by position: if tier 0 is unlocked, with levels 0 and 1
        // reached and 0 already claimed, it is sent with rewards [1]. An unlocked tier with
        // nothing to claim goes along with an empty list. ToList fixes the choice now, because the
        // call, the patch and the returned items must all use the same one.
        var due = pass.Tiers.Index().Where(tier => tier.Item.Unlocked).Select(tier => new RewardPassPayloadClaim.RewardTier
        {
            TierId = tier.Index,
            Rewards = [.. Enumerable.Range(0, pass.MaxProgress).Where(tier.Item.Claimable)],
        }).ToList();
        await Confirm(pass, system.ClaimAsync(pass.Id, due, canceller));
        pass.Patch(new RewardPassPayloadPatch(ClaimedTiers: due));
        return [.. due.SelectMany(tier => tier.Rewards.SelectMany(level => pass.Tiers[tier.TierId].Rewards[level].Reward.Items))];
    }

    public async Task Unlock(IRewardPassEntity pass, List<int> tiers, CancellationToken canceller)
    {
        await Confirm(pass, system.UnlockAsync(pass.Id, tiers, canceller));
        pass.Patch(new RewardPassPayloadPatch(UnlockedTiers: tiers));
    }

    /// <summary>The server may have acted although the call failed or was cancelled, so the pass is then read again.</summary>
    private async Task Confirm(IRewardPassEntity pass, Task call)
    {
        try
        {
            await call;
        }
        catch (Exception) when (!sessionCanceller.IsCancellationRequested)
        {
            // Runs on the session's token, since the caller's may be the one that was cancelled.
            Retry.UntilDone(canceller => ReadAgainAsync(pass, canceller), sessionCanceller).Forget();
            throw;
        }
    }

    private async Task ReadAgainAsync(IRewardPassEntity pass, CancellationToken canceller)
    {
        foreach (var stored in (await system.GetAllAsync(canceller)).Where(stored => stored.Id == pass.Id))
        {
            // Lists the unlocked tiers first, then the claimed levels of each tier, which may be
            // none.
            pass.Patch(new RewardPassPayloadPatch(
                [.. stored.Tiers.Where(tier => tier.Value.Unlocked).Select(tier => tier.Key)],
                [.. stored.Tiers.Select(tier => new RewardPassPayloadClaim.RewardTier
                {
                    TierId = tier.Key,
                    Rewards = [.. tier.Value.Rewards.Where(reward => reward.Value.Claimed).Select(reward => reward.Key)],
                })]));
        }
    }
}
