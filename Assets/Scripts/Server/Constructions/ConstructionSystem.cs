/*
 * Keeps the latest map of building sites and passes changes to the server through three batchers,
 * keyed by instance id. RefreshAsync calls the server directly, while SetState, FillAsync and
 * Complete only queue their request. Replies to queued requests come back through Store or Apply,
 * which the constructor hands to the batchers. Every path ends in Store, which swaps the map and
 * raises OnUpdated. The batcher does this before it calls the callbacks of the entries, so a
 * callback that receives true runs after the reply has been handled.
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
using Tarnwick.Server.Timers;
using Tarnwick.Server.Timers.Payloads;
using Tarnwick.Server.Wallet;
using Tarnwick.Utility.Extensions;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.Constructions;

namespace Tarnwick.Server.Constructions;

/// <summary>Lists the building sites and sends their changes in batches. A callback receives false if the server refused the change.</summary>
public sealed class ConstructionSystem : IBackendSystem, IRefreshableSystem, IItemsUpdateSystem, IWalletUpdateSystem, ITimerUpdateSystem
{
    private readonly ILogger _logger;
    private readonly RpcService _rpcService;
    private readonly SingleRequestBatcher<ConstructionUpdateRequest, ConstructionUpdateResponse> _updates;
    /// <summary>
    /// Each site has its own queue here, so a fill that is being retried holds up only the later
    /// fills of the same site.
    /// </summary>
    private readonly PerKeyRequestBatcher<ConstructionFillRequest, ConstructionFillResponse> _fills;
    private readonly SingleRequestBatcher<ConstructionCompleteRequest, ConstructionCompleteResponse> _completions;

    public ConstructionSystem(ILogger logger, RpcService rpcService, RequestBatchingFactory batchers)
    {
        (_logger, _rpcService) = (logger, rpcService);
        _updates = batchers.CreateSingle<ConstructionUpdateRequest, ConstructionUpdateResponse>(
            Rpc.UPDATE, batch => new ConstructionBulkUpdateRequest { Updates = Payloads(batch) }, Store);
        // Fills of one site that wait together become one request: the newer items and currencies
        // are patched into the queued resources, where an update would replace the older entry.
        // The cooldown of 0 means that the queue waits only for the next frame between two sends.
        _fills = batchers.CreatePerKey<ConstructionFillRequest, ConstructionFillResponse>(
            Rpc.FILL, 0, (queued, fill) => queued.Payload.Resources.Patch(fill.Resources.Items, fill.Resources.Currencies), sendUsingSocket: false, Apply);
        // Apply takes a ConstructionFillResponse and fits here because
        // ConstructionCompleteResponse derives from it.
        _completions = batchers.CreateSingle<ConstructionCompleteRequest, ConstructionCompleteResponse>(
            Rpc.COMPLETE, batch => new ConstructionBulkCompleteRequest { Completions = Payloads(batch) }, Apply);
    }

    public event Action<IReadOnlyDictionary<string, InventoryItemPayload>>? OnItemsUpdated;
    public event Action<IReadOnlyDictionary<string, long>>? OnWalletUpdated;
    public event Action<IReadOnlyDictionary<string, TimerPayload>>? OnTimersUpdated;
    /// <summary>
    /// Carries no data: Constructions already holds the new map when this is raised, so handlers
    /// read it there.
    /// </summary>
    public event Action? OnUpdated;

    public string Name => "ConstructionSystem";

    /// <summary>
    /// Until a refresh brings a config this is the default struct, whose Constructions is null and
    /// not an empty map.
    /// </summary>
    public ConstructionConfig Config { get; private set; }

    /// <summary>The sites of the last reply, by instance id.</summary>
    public IReadOnlyDictionary<string, ConstructionPayload> Constructions { get; private set; } = new Dictionary<string, ConstructionPayload>();

    public Task RefreshAsync(CancellationToken canceller) => this.Guard(_logger, Rpc.LIST, async () =>
    {
        var response = await _rpcService.SendRequest<ConstructionRefreshResponse>(Rpc.LIST, new ListRequest { IncludeConfig = true }, canceller);
        // A reply without a config keeps the one that is already known.
        Config = response.Config ?? Config;
        // Timers go out before Store raises OnUpdated. A null or empty map raises no timer event.
        if (response.Timers is { Count: > 0 } timers) OnTimersUpdated.TryInvoke(timers);
        Store(response);
    });

    /// <summary>
    /// If states 1 and 2 for one site are queued before the batch leaves, only 2 is sent, and the
    /// callbacks of both calls hear its outcome.
    /// </summary>
    public void SetState(ConstructionUpdateRequest payload, Action<bool>? onResponse) => _updates.Add(payload.InstanceId, payload, onResponse);

    /// <summary>
    /// There is nothing to await despite the name: the outcome arrives only through the callback.
    /// </summary>
    public void FillAsync(ConstructionFillRequest payload, Action<bool>? onResponse) => _fills.Add(payload.InstanceId, payload, onResponse);

    /// <summary>
    /// Updates, fills and completions wait in separate queues, so the order of calls to different
    /// methods isn't kept. The callback tells when one of them is settled.
    /// </summary>
    public void Complete(ConstructionCompleteRequest payload, Action<bool>? onResponse) => _completions.Add(payload.InstanceId, payload, onResponse);

    /// <summary>
    /// Strips the entries down to their payloads, because an entry also holds the callbacks that
    /// wait for it.
    /// </summary>
    private static Dictionary<string, T> Payloads<T>(IReadOnlyDictionary<string, RequestBatchEntry<T>> batch) =>
        batch.ToDictionary(entry => entry.Key, entry => entry.Value.Payload);

    /// <summary>
    /// Handles the replies of fills and completions alike. Items, wallet and timers are announced
    /// first, so OnUpdated comes last.
    /// </summary>
    private void Apply(ConstructionFillResponse response)
    {
        response.Announce(OnItemsUpdated, OnWalletUpdated);
        if (response.Timers is { Count: > 0 } timers) OnTimersUpdated.TryInvoke(timers);
        Store(response);
    }

    private void Store(ConstructionUpdateResponse response)
    {
        // A reply without sites changes nothing and raises no OnUpdated, but an empty map counts
        // as an answer and clears the sites.
        if (response.Constructions is null) return;

        // The map is replaced and not merged, so a site that the reply leaves out is gone from
        // here.
        Constructions = response.Constructions;
        OnUpdated.TryInvoke();
    }
}
