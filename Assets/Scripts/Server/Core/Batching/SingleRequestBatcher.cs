using System;
using System.Collections.Generic;

namespace Tarnwick.Server.Core.Batching;

/// <summary>Sends everything that is queued in one call. Of two entries with the same key the newer one counts.</summary>
public sealed class SingleRequestBatcher<TRequest, TResponse>(
    BatchingSession session, string endpoint,
    Func<IReadOnlyDictionary<string, RequestBatchEntry<TRequest>>, object>? payloadCreator, Action<TResponse>? callback)
{
    private readonly CombinedRequestBatcher<TRequest, TResponse> _batcher =
        new(session, endpoint, static (queued, payload) => queued.Patch(payload), payloadCreator, callback);

    /// <summary>The completion hears whether the server took the entry, once it knows.</summary>
    public void Add(string key, TRequest payload, Action<bool>? onResponse = null) => _batcher.Add(key, payload, onResponse);
}
