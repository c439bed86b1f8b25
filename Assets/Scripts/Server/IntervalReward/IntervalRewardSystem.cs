/*
 * Wraps the calendar procedures of the server in typed methods. The list is read page by page, and
 * the other calls share Send, which returns the calendar from the reply. A claim also has the
 * player's items and money read again.
 */
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Tarnwick.Server.IntervalReward.Payloads;
using Tarnwick.Server.Inventory;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.IntervalReward;

namespace Tarnwick.Server.IntervalReward;

/// <summary>Calls the server for calendars of rewards, such as the daily login. It keeps no state.</summary>
public sealed class IntervalRewardSystem(ILogger logger, RpcService rpcService, BelongingsRefresher belongings) : IBackendSystem
{
    private const int REWARD_LIMIT = 10;

    public string Name => "IntervalRewardSystem";

    /// <summary>
    /// ReadAllAsync calls the lambda with a cursor for each page. The lambda returns that page's
    /// calendars, possibly null, with the cursor of the next page.
    /// </summary>
    public Task<List<IntervalRewardPayload>> GetAll(bool includeInactive, CancellationToken canceller) =>
        this.Guard(logger, Rpc.LIST, () => Paging.ReadAllAsync<IntervalRewardPayload>(async cursor =>
        {
            var request = new IntervalRewardListRequest { Limit = REWARD_LIMIT, Cursor = cursor, IncludeInactive = includeInactive };
            var page = await rpcService.SendRequest<IntervalRewardListResponse>(Rpc.LIST, request, canceller);
            return (page.IntervalRewards, page.NextCursor);
        }));

    public Task<IntervalRewardPayload> Get(string id, CancellationToken canceller) => Send(Rpc.GET, new IntervalRewardRequest { Id = id }, canceller);

    public Task<IntervalRewardPayload> StartAsync(string id, CancellationToken canceller) => Send(Rpc.START, new IntervalRewardRequest { Id = id }, canceller);

    /// <summary>
    /// The refresh runs whether the claim succeeds or throws, and the returned task ends only after
    /// it. The reply itself describes the calendar, not the new totals.
    /// </summary>
    public Task<IntervalRewardPayload> Claim(IntervalRewardClaimPayload request, CancellationToken canceller) =>
        belongings.ClaimAsync(() => Send(Rpc.CLAIM, request, canceller), canceller);

    /// <summary>
    /// The procedure name serves both as the call's target and as the name given to Guard, so the
    /// two can't drift apart.
    /// </summary>
    private Task<IntervalRewardPayload> Send(string procedure, object request, CancellationToken canceller) =>
        this.Guard(logger, procedure, () => rpcService.SendRequest<IntervalRewardPayload>(procedure, request, canceller));
}
