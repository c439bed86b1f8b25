using System;
using System.Collections.Generic;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;
using Tarnwick.Server.Core;

namespace GameServer.Core;

/// <summary>All procedures by id. Features add theirs when the server starts.</summary>
internal sealed class ProcedureMap
{
    private static readonly byte[] EmptyObject = "{}"u8.ToArray();

    private readonly Dictionary<string, Procedure> _procedures = new(StringComparer.Ordinal);

    /// <summary>Registers a query. It may apply what elapsed time has changed, but must be safe to repeat.</summary>
    public void List<TReply>(string id, Func<Call, TReply> handler) =>
        Add(id, false, _ => call => Write(handler(call)));

    public void List<TRequest, TReply>(string id, Func<Call, TRequest, TReply> handler) => Add(id, false, handler);

    /// <summary>Registers a call that changes state. A repeated request id gets the first reply.</summary>
    public void Action<TReply>(string id, Func<Call, TReply> handler) =>
        Add(id, true, _ => call => Write(handler(call)));

    public void Action<TRequest, TReply>(string id, Func<Call, TRequest, TReply> handler) => Add(id, true, handler);

    /// <summary>Registers a call that changes state and replies with an empty object.</summary>
    public void Action<TRequest>(string id, Action<Call, TRequest> handler) => Add(id, true, body =>
    {
        var request = Read<TRequest>(body);
        return call =>
        {
            handler(call, request);
            return EmptyObject;
        };
    });

    public Procedure Find(string id) =>
        _procedures.TryGetValue(id, out var procedure) ? procedure : throw ServerError.NotFound("There is no such procedure.");

    private void Add<TRequest, TReply>(string id, bool remembered, Func<Call, TRequest, TReply> handler) => Add(id, remembered, body =>
    {
        var request = Read<TRequest>(body);
        return call => Write(handler(call, request));
    });

    private void Add(string id, bool remembered, BodyReader read)
    {
        if (!_procedures.TryAdd(id, new Procedure(id, remembered, read)))
            throw new InvalidOperationException($"Two features register the procedure {id}.");
    }

    private static T Read<T>(ReadOnlySpan<byte> body) => RequestJson.Parse<T>(body.IsEmpty ? EmptyObject : body);

    private static byte[] Write<T>(T reply) => JsonSerializer.SerializeToUtf8Bytes(reply, Type<T>());

    private static JsonTypeInfo<T> Type<T>() => (JsonTypeInfo<T>)WireJson.Options.GetTypeInfo(typeof(T));
}
