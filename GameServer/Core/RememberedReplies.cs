using System;
using System.Collections.Generic;

namespace GameServer.Core;

/// <summary>A reply that is kept, in case it was lost on its way and the client repeats the call.</summary>
internal sealed record RememberedReply(long Row, long Order, string Request, string Procedure, byte[] Reply);

/// <summary>The latest replies of one player. A new one takes the place of the oldest.</summary>
internal sealed class RememberedReplies
{
    /// <summary>A player who goes on without an answer rarely makes so many calls until it comes.</summary>
    private const int Size = 512;

    private readonly Queue<RememberedReply> _byAge = new(Size);
    private readonly Dictionary<string, RememberedReply> _byRequest = new(Size, StringComparer.Ordinal);

    public long NextOrder { get; private set; } = 1;

    /// <summary>The row that the next reply may overwrite; 0 while there is room.</summary>
    public long FreeRow => _byAge.Count < Size ? 0 : _byAge.Peek().Row;

    public RememberedReply? Find(string request) => _byRequest.GetValueOrDefault(request);

    public void Add(RememberedReply reply)
    {
        if (_byAge.Count == Size) _byRequest.Remove(_byAge.Dequeue().Request);
        _byAge.Enqueue(reply);
        _byRequest[reply.Request] = reply;
        NextOrder = reply.Order + 1;
    }
}
