/*
 * Turns a payload into the pass entity of its kind, or into null with a logged error, so that one
 * bad payload costs only that pass. Create picks the kind from the id, while CreateParams gathers
 * what the kinds share: the payload, the tiers in index order and the timer. Progress is set last,
 * on the finished entity.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Corvane.Tickwell;
using Corvane.Tickwell.Timers;
using Corvane.Utility;
using Tarnwick.Core;
using Tarnwick.Server.RewardPass.Entities;
using Tarnwick.Server.RewardPass.Payloads;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Server.RewardPass;

public sealed class RewardPassFactory(ILogger logger, ISatellite satellite, Supervisor supervisor, RewardMapper rewardMapper)
{
    /// <summary>Returns null for a payload that makes no sense, which is logged.</summary>
    public IRewardPassEntity? Create(RewardPassPayload payload)
    {
        try
        {
            // "pass-vehicle-1" gives "vehicle". An id without a hyphen throws here, and the catch
            // below turns that into null.
            var kind = payload.Id.Split('-')[1];
            IRewardPassEntity? pass = kind switch
            {
                "user" => new RewardPassEntityUser(CreateParams(payload)),
                "business" => new RewardPassEntityBusiness(CreateParams(payload)),
                "vehicle" => new RewardPassEntityVehicle(CreateParams(payload)),
                "campaign" => new RewardPassEntityCampaign(CreateParams(payload)),
                _ => null,
            };
            if (pass is null) logger.Error($"[RewardPassFactory] Unknown entity type '{kind}' encountered in RewardPassPayload.");
            else pass.SetProgress(payload.Progress);
            return pass;
        }
        catch (Exception failure)
        {
            logger.Error($"[RewardPassFactory] [{payload.Id}] Skipping Reward pass, Error while creating: {failure} ");
            return null;
        }
    }

    private RewardPassPayloadEntityParams CreateParams(RewardPassPayload payload) =>
        new(payload, [.. Enumerable.Range(0, payload.Tiers.Count).Select(index => CreateTier(payload, index))], CreateTimer(payload));

    private RewardPassTier CreateTier(RewardPassPayload payload, int index)
    {
        var tier = payload.Tiers[index];
        // The requirements count the levels, so a tier without a reward for one of them throws and
        // the whole pass is skipped. The payload only tells claimed from unclaimed, so a reward
        // starts as Claimed or Locked and must be unlocked later.
        var rewards = Enumerable.Range(0, payload.Requirements.Count).Select(level => tier.Rewards[level])
            .Select(reward => new RewardPassRewards(reward.Claimed ? RewardPassState.Claimed : RewardPassState.Locked, rewardMapper.Map(reward.Reward)));
        return new RewardPassTier(tier.Id, tier.Title, tier.Description, tier.Unlocked, [.. rewards])
        {
            TotalFund = payload.Metadata.TierTotalFund?.GetValueOrDefault(index) ?? 0,
            BonusPercentage = payload.Metadata.BonusPercentageByTier?.GetValueOrDefault(index) ?? 0,
            LevelsUnlock = payload.Metadata.LevelsUnlockedByTier?.GetValueOrDefault(index) ?? 0,
        };
    }

    /// <summary>
    /// An end time below 1 means no timer. The remaining time is rounded up to whole seconds, so
    /// 90.2 becomes 91 and the timer doesn't run out before the end time.
    /// </summary>
    private Timer? CreateTimer(RewardPassPayload payload) => payload.EndTime < 1
        ? null
        : supervisor.Create(new TimerId(payload.Id), (int)Math.Ceiling((payload.EndTime.FromUnixTimestamp() - satellite.Time).TotalSeconds));
}
