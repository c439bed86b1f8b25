/*
 * Turns calendar payloads into entities, or into patches for entities that exist already. Both
 * paths parse the day states and make a countdown to the next day through the supervisor, with the
 * calendar's id as the timer's id. Create catches its failures and returns null, while CreatePatch
 * lets them reach the caller.
 */
using System;
using System.Linq;
using Corvane.Tickwell;
using Corvane.Tickwell.Timers;
using Corvane.Utility;
using Tarnwick.Core;
using Tarnwick.Server.IntervalReward.Payloads;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Server.IntervalReward;

public sealed class IntervalRewardFactory(ILogger logger, ISatellite satellite, Supervisor supervisor, RewardMapper rewardMapper)
{
    /// <summary>Returns null for a payload that makes no sense, which is logged.</summary>
    public IntervalRewardEntity? Create(IntervalRewardPayload payload)
    {
        try
        {
            // This query runs only when it is spread into the list below, still inside the try.
            // One missing index or unknown state therefore drops the whole calendar.
            var days = Enumerable.Range(0, payload.Rewards.Count)
                .Select(day => new IntervalRewardDay(day, rewardMapper.Map(payload.Rewards[day].Reward), State(payload.Rewards[day])));
            var entity = new IntervalRewardEntity(payload.Id, payload.StartedAt > 0, [.. days]);
            entity.Patch(new IntervalRewardPatchPayload(Timer: CreateTimer(payload)));
            return entity;
        }
        catch (Exception failure)
        {
            logger.Error($"[IntervalRewardFactory] [{payload.Id}] Skipping Interval Reward, Error while creating: {failure} ");
            return null;
        }
    }

    /// <summary>
    /// A null timer in the patch leaves the entity's present timer in place.
    /// </summary>
    public IntervalRewardPatchPayload CreatePatch(IntervalRewardPayload payload) =>
        new(payload.StartedAt > 0, payload.Rewards.ToDictionary(day => day.Key, day => State(day.Value)), CreateTimer(payload));

    private static IntervalRewardDayState State(IntervalRewardPayload.RewardContainer day) =>
        Enum.TryParse(day.State, ignoreCase: true, out IntervalRewardDayState state)
            ? state
            : throw new FormatException($"Failed to parse reward state '{day.State}'.");

    private Timer? CreateTimer(IntervalRewardPayload payload)
    {
        if (payload.NextReward < 1) return null;
        // The id is reused for each countdown, so the earlier timer goes before the new one is
        // made.
        if (supervisor.TryGet(payload.Id, out var old)) supervisor.Dispose(old);
        // Rounded up so that the timer doesn't end before the day opens: 90.2 seconds left give
        // 91, and 3 seconds too late give -3, which becomes 1 below.
        var seconds = (int)Math.Ceiling((payload.NextReward.FromUnixTimestamp() - satellite.Time).TotalSeconds);

        // The day may have opened while the reply was on its way. Without a timer nobody would ask for it.
        return supervisor.Create(new TimerId(payload.Id), Math.Max(seconds, 1));
    }
}
