using System;
using System.Collections.Generic;
using System.Linq;

namespace Tarnwick.Server.Core.Batching;

/// <summary>Sends each key by itself, one call at a time for each. Entries with the same key are made into one.</summary>
public sealed class PerKeyRequestBatcher<TRequest, TResponse>(
    BatchingSession session, string endpoint, float cooldown, Action<RequestBatchEntry<TRequest>, TRequest> payloadCombiner,
    bool sendUsingSocket, Action<TResponse>? callback)
{
    private readonly Dictionary<string, RequestQueue<TRequest, TResponse>> _queues = [];

    /// <summary>The completion hears whether the server took the entry, once it knows.</summary>
    public void Add(string key, TRequest payload, Action<bool>? onResponse = null)
    {
        if (!_queues.TryGetValue(key, out var queue)) _queues.Add(key, queue = CreateQueue());
        queue.Add(key, payload, onResponse);
    }

    private RequestQueue<TRequest, TResponse> CreateQueue() => new(session, endpoint, cooldown, payloadCombiner, (batch, ticket) =>
    {
        object payload = batch.Values.Single().Payload!;
        return sendUsingSocket
            ? session.RpcService.SendSocketRequest<TResponse>(endpoint, payload, session.Canceller)
            : session.RpcService.SendRequest<TResponse>(endpoint, payload, session.Canceller, ticket);
    }, callback);
}
