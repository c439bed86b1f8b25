/*
 * Creates batchers that share one BatchingSession, and with it the same RPC service, online check
 * and cancellation. The three methods differ in how entries with the same key are merged and in
 * how many calls a batch takes. Each batcher still has its own queues, so two batchers never merge
 * their entries.
 */
using System;
using System.Collections.Generic;
using System.Threading;
using Tarnwick.Core;
using Tarnwick.Server.Backend.Network;

namespace Tarnwick.Server.Core.Batching;

/// <summary>Makes the batchers of a session's server systems.</summary>
public sealed class RequestBatchingFactory(ILogger logger, RpcService rpcService, NetworkMonitor networkMonitor, CancellationToken sessionCanceller)
{
    private readonly BatchingSession _session = new(logger, rpcService, networkMonitor, sessionCanceller);

    /// <summary>
    /// Without a payloadCreator the body is the map of payloads by key. The callback receives the
    /// reply of each successful call, before the completions of its entries run.
    /// </summary>
    public SingleRequestBatcher<TRequest, TResponse> CreateSingle<TRequest, TResponse>(
        string endpoint, Func<IReadOnlyDictionary<string, RequestBatchEntry<TRequest>>, object>? payloadCreator, Action<TResponse>? callback) =>
        new(_session, endpoint, payloadCreator, callback);

    public CombinedRequestBatcher<TRequest, TResponse> CreateCombined<TRequest, TResponse>(
        string endpoint, Action<RequestBatchEntry<TRequest>, TRequest> payloadCombiner,
        Func<IReadOnlyDictionary<string, RequestBatchEntry<TRequest>>, object>? payloadCreator, Action<TResponse>? callback) =>
        new(_session, endpoint, payloadCombiner, payloadCreator, callback);

    /// <summary>
    /// The only kind whose cooldown the caller chooses, in seconds after a successful send. It
    /// takes no payloadCreator, because each call carries a single payload as its body. Calls over
    /// the socket are sent without the queue's ticket.
    /// </summary>
    public PerKeyRequestBatcher<TRequest, TResponse> CreatePerKey<TRequest, TResponse>(
        string endpoint, float cooldown, Action<RequestBatchEntry<TRequest>, TRequest> payloadCombiner, bool sendUsingSocket, Action<TResponse>? callback) =>
        new(_session, endpoint, cooldown, payloadCombiner, sendUsingSocket, callback);
}
