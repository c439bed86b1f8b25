/*
 * Fetches the watchers' recorded states and reports new ones through a batcher. Updates for the
 * same watcher and objective share a key, so those still waiting are merged into one entry, and
 * the waiting entries go out together as one bulk request. Reporting an update does not change
 * Watchers; only a refresh does.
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
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.ObjectiveWatcher;

namespace Tarnwick.Server.ObjectiveWatchers;

/// <summary>Lists which reactions of the levels' watchers have happened, and reports new ones in batches.</summary>
public sealed class ObjectiveWatcherSystem(ILogger logger, RpcService rpcService, RequestBatchingFactory batchers) : IBackendSystem, IRefreshableSystem
{
    private readonly CombinedRequestBatcher<ObjectiveWatcherUpdateRequest, RequestBatcherEmptyResponse> _updateBatcher =
        batchers.CreateCombined<ObjectiveWatcherUpdateRequest, RequestBatcherEmptyResponse>(
            Rpc.UPDATE, CombineUpdatePayload,
            entries => new ObjectiveWatcherBulkUpdateRequest { Updates = [.. entries.Values.Select(entry => entry.Payload)] }, null);

    public string Name => "ObjectiveWatcherSystem";

    public IReadOnlyDictionary<string, ObjectiveWatcherPayload> Watchers { get; private set; } = new Dictionary<string, ObjectiveWatcherPayload>();

    public Task RefreshAsync(CancellationToken canceller) => this.Guard(logger, Rpc.LIST, async () =>
    {
        var reply = await rpcService.SendRequest<ObjectiveWatcherListResponse>(Rpc.LIST, canceller);
        // Replaced as a whole, so a dictionary taken earlier doesn't change; a reply without
        // watchers gives an empty one, not null.
        Watchers = reply.Watchers ?? new Dictionary<string, ObjectiveWatcherPayload>();
    });

    // No id contains a line break, so two different pairs never share a key.
    public void Update(ObjectiveWatcherUpdateRequest request, Action<bool>? onResponse = null) =>
        _updateBatcher.Add($"{request.WatcherId}\n{request.ObjectiveId}", request, onResponse);

    /// <summary>
    /// Both requests need their States, since null throws here.
    /// </summary>
    private static void CombineUpdatePayload(RequestBatchEntry<ObjectiveWatcherUpdateRequest> waiting, ObjectiveWatcherUpdateRequest request)
    {
        // Merges into a copy, so the dictionary that the first caller passed in is not altered.
        var states = new Dictionary<string, bool>(waiting.Payload.States!);
        // The value that is already waiting wins: a=true waiting, then a=false and b=true, gives
        // a=true and b=true.
        foreach (var (state, fired) in request.States!) states.TryAdd(state, fired);
        waiting.Patch(request with { States = states });
    }
}
