/*
 * Wraps the server's reward pass procedures: each method builds its request and leaves the sending
 * to Send, which runs it under Guard with the procedure's name. The list is read page by page, and
 * a claim goes through the belongings refresher instead of straight to the server.
 */
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.RewardPass.Payloads;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.RewardPass;

namespace Tarnwick.Server.RewardPass;

/// <summary>Calls the server for the reward passes. It keeps no state.</summary>
public sealed class RewardPassSystem(ILogger logger, RpcService rpcService, BelongingsRefresher belongings) : IBackendSystem
{
    /// <summary>
    /// The size of one page, not a limit on the passes in total.
    /// </summary>
    private const int REWARD_PASS_LIMIT = 10;

    public string Name => "RewardPassSystem";

    public Task<List<RewardPassPayload>> GetAllAsync(CancellationToken canceller) => Paging.ReadAllAsync<RewardPassPayload>(async cursor =>
    {
        // Each page is a guarded call of its own, and its cursor is handed back to Paging for the
        // next one.
        var page = await Send<RewardPassListResponse>(Rpc.LIST, new RewardPassListRequest { Limit = REWARD_PASS_LIMIT, Cursor = cursor }, canceller);
        return (page.Passes, page.Cursor);
    });

    /// <summary>
    /// The call is passed as a function, so it starts only when the refresher invokes it.
    /// </summary>
    public Task<RewardPassPayload> ClaimAsync(string passId, List<RewardPassPayloadClaim.RewardTier> tiers, CancellationToken canceller) =>
        belongings.ClaimAsync(
            () => Send<RewardPassPayload>(Rpc.CLAIM, new RewardPassPayloadClaim { PassId = passId, Tiers = tiers }, canceller), canceller);

    public Task UnlockAsync(string passId, List<int> tiers, CancellationToken canceller) =>
        Send<RewardPassPayload>(Rpc.UNLOCK, new RewardPassPayloadUnlock { Id = passId, Tiers = tiers }, canceller);

    /// <summary>
    /// Keyed by pass id, so one call can report several passes.
    /// </summary>
    public Task SetProgressAsync(Dictionary<string, int> progress, CancellationToken canceller) =>
        Send<RewardPassPayloadSetProgress>(Rpc.SET_PROGRESS, new RewardPassPayloadSetProgress { Progress = progress }, canceller);

    private Task<T> Send<T>(string procedure, object request, CancellationToken canceller) =>
        this.Guard(logger, procedure, () => rpcService.SendRequest<T>(procedure, request, canceller));
}
