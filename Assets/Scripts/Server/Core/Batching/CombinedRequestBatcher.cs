using System;
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Utility.Constants;

namespace Tarnwick.Server.Core.Batching;

/// <summary>
/// Sends everything that is queued in one call. Entries with the same key are made into one. Without a creator the body
/// is a map of the payloads by key.
/// </summary>
public sealed class CombinedRequestBatcher<TRequest, TResponse>(
    BatchingSession session, string endpoint, Action<RequestBatchEntry<TRequest>, TRequest> payloadCombiner,
    Func<IReadOnlyDictionary<string, RequestBatchEntry<TRequest>>, object>? payloadCreator, Action<TResponse>? callback)
{
    private readonly RequestQueue<TRequest, TResponse> _queue = new(
        session, endpoint, ServerSystemConstants.DEFAULT_BATCHING_COOLDOWN, payloadCombiner,
        (batch, ticket) => session.RpcService.SendRequest<TResponse>(endpoint, (payloadCreator ?? ByKey)(batch), session.Canceller, ticket),
        callback);

    public bool Sending => _queue.Sending;

    /// <summary>The completion hears whether the server took the entry, once it knows.</summary>
    public void Add(string key, TRequest payload, Action<bool>? onResponse = null) => _queue.Add(key, payload, onResponse);

    private static object ByKey(IReadOnlyDictionary<string, RequestBatchEntry<TRequest>> batch) =>
        batch.ToDictionary(entry => entry.Key, entry => entry.Value.Payload);
}
