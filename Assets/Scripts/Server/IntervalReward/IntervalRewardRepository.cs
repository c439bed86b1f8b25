/*
 * Joins the calls of IntervalRewardSystem to the entities that the game holds. Loading creates new
 * entities, while start, refresh and claim each send a request and write its reply into the entity
 * passed in.
 */
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Server.IntervalReward.Payloads;

namespace Tarnwick.Server.IntervalReward;

/// <summary>Creates the interval rewards, and patches each of them with every reply that describes it.</summary>
public sealed class IntervalRewardRepository(IntervalRewardSystem system, IntervalRewardFactory factory)
{
    /// <summary>
    /// The factory returns null for a bad payload and OfType drops it, so the other calendars still
    /// load.
    /// </summary>
    public async Task<List<IntervalRewardEntity>> GetAllAsync(CancellationToken canceller) =>
        [.. (await system.GetAll(includeInactive: false, canceller)).Select(factory.Create).OfType<IntervalRewardEntity>()];

    public Task StartAsync(IntervalRewardEntity entity, CancellationToken canceller) => Patch(entity, system.StartAsync(entity.Id, canceller));

    public Task RefreshEntityAsync(IntervalRewardEntity entity, CancellationToken canceller) => Patch(entity, system.Get(entity.Id, canceller));

    public Task ClaimAsync(IntervalRewardEntity entity, CancellationToken canceller) =>
        Patch(entity, system.Claim(new IntervalRewardClaimPayload { Id = entity.Id, Rewards = [.. entity.AvailableDays.Select(day => day.Id)] }, canceller));

    /// <summary>
    /// The request is already running when it gets here. If it fails, or its reply can't be parsed,
    /// the await or CreatePatch throws and the entity stays unchanged.
    /// </summary>
    private async Task Patch(IntervalRewardEntity entity, Task<IntervalRewardPayload> reply) => entity.Patch(factory.CreatePatch(await reply));
}
