using System;
using System.Collections.Generic;

namespace Tarnwick.Server.Core.Batching;

/// <summary>One thing to tell the server, and who waits for it.</summary>
public sealed class RequestBatchEntry<TPayload>(TPayload payload)
{
    public TPayload Payload { get; private set; } = payload;

    internal List<Action<bool>> OnResponse { get; } = [];

    public void Patch(TPayload payload) => Payload = payload;
}
