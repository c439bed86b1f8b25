/*
 * Keeps the player's objectives as the server last listed them, and sends reports and claims back.
 * RefreshAsync replaces the records and, if asked, the configuration. Update and Claim only hand
 * their request to a batcher under the objective's id, and the outcome comes through the optional
 * callback. The reply to a claim goes to UpdateInventory, which passes the new item and wallet
 * totals on with the two events. Since neither path touches Objectives, changed progress shows up
 * only after another refresh.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Tarnwick.Server.Core.Batching;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.Wallet;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.Objectives;

namespace Tarnwick.Server.Objectives;

/// <summary>Lists the objectives, and sends progress and claims in batches.</summary>
public sealed class ObjectiveSystem : IBackendSystem, IRefreshableSystem, IItemsUpdateSystem, IWalletUpdateSystem
{
    private readonly ILogger _logger;
    private readonly RpcService _rpcService;
    private readonly CombinedRequestBatcher<ObjectiveUpdateRequest, RequestBatcherEmptyResponse> _updateBatcher;
    private readonly SingleRequestBatcher<ObjectiveClaimRequest, ObjectiveClaimResponse> _claimBatcher;

    public ObjectiveSystem(ILogger logger, RpcService rpcService, RequestBatchingFactory batchers)
    {
        (_logger, _rpcService) = (logger, rpcService);
        // Reports waiting under one id are folded together: a waiting 2 and a new 3 leave as one
        // update of 5. Summing is right because progress is an increment, not a total. The other
        // fields come from the newer request. The reply is empty, so no handler is given for it.
        _updateBatcher = batchers.CreateCombined<ObjectiveUpdateRequest, RequestBatcherEmptyResponse>(
            Rpc.UPDATE, (waiting, request) => waiting.Patch(request with { Progress = waiting.Payload.Progress + request.Progress }),
            entries => new ObjectiveBulkUpdateRequest { Updates = [.. entries.Values.Select(entry => entry.Payload)] }, null);
        _claimBatcher = batchers.CreateSingle<ObjectiveClaimRequest, ObjectiveClaimResponse>(
            Rpc.CLAIM, entries => new ObjectiveBulkClaimRequest { Requests = [.. entries.Values.Select(entry => entry.Payload)] }, UpdateInventory);
    }

    public event Action<IReadOnlyDictionary<string, InventoryItemPayload>>? OnItemsUpdated;
    public event Action<IReadOnlyDictionary<string, long>>? OnWalletUpdated;

    /// <summary>Some progress has not reached the server yet.</summary>
    public bool Reporting => _updateBatcher.Sending;

    public string Name => "ObjectiveSystem";

    public ObjectiveConfig Config { get; private set; } = new();

    /// <summary>The records of the last refresh. Reports and claims don't change them.</summary>
    public IReadOnlyDictionary<string, ObjectivePayload> Objectives { get; private set; } = new Dictionary<string, ObjectivePayload>();

    public Task RefreshAsync(CancellationToken canceller) => RefreshAsync(includeConfig: true, canceller);

    public Task RefreshAsync(bool includeConfig, CancellationToken canceller) => this.Guard(_logger, Rpc.LIST, async () =>
    {
        var reply = await _rpcService.SendRequest<ObjectiveRefreshResponse>(Rpc.LIST, new ListRequest { IncludeConfig = includeConfig }, canceller);
        // Both assignments follow the awaited reply, so a failed request leaves the earlier values
        // in place. Without includeConfig the present Config is kept; with it, a missing one
        // becomes an empty ObjectiveConfig rather than null.
        if (includeConfig) Config = reply.Config ?? new ObjectiveConfig();
        Objectives = reply.Objectives ?? new Dictionary<string, ObjectivePayload>();
    });

    /// <summary>
    /// The "!" checks nothing at run time, so the caller must have set Id, which is the batch key
    /// here and in Claim.
    /// </summary>
    public void Update(ObjectiveUpdateRequest request, Action<bool>? onResponse = null) => _updateBatcher.Add(request.Id!, request, onResponse);

    public void Claim(ObjectiveClaimRequest request, Action<bool>? onResponse = null) => _claimBatcher.Add(request.Id!, request, onResponse);

    private void UpdateInventory(ObjectiveClaimResponse reply)
    {
        reply.Announce(OnItemsUpdated, OnWalletUpdated);
    }
}
