using System;
using System.Text.Json;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Transport;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.Core;

/// <summary>
/// Sends all procedure calls to the game server. Exceptions reach the caller unchanged; if the server is unreachable, that is
/// announced first.
/// </summary>
public sealed class RpcService(BackendCoreSystem backendSystem, GameServerSocket socket, ILogger logger)
{
    public event Action? OnServerConnectionFailure;

    public Task SendRequest(string endpoint, CancellationToken canceller) => Watch(RpcAsync(endpoint, null, canceller));

    public Task SendRequest(string endpoint, object payload, CancellationToken canceller, CallTicket? ticket = null) =>
        Watch(RpcAsync(endpoint, payload, canceller, ticket));

    public Task<T> SendRequest<T>(string endpoint, CancellationToken canceller) => Watch(ReadAsync<T>(RpcAsync(endpoint, null, canceller)));

    /// <summary>To retry a failed call, pass the same ticket again, so that the server doesn't apply it twice.</summary>
    public Task<T> SendRequest<T>(string endpoint, object payload, CancellationToken canceller, CallTicket? ticket = null) =>
        Watch(ReadAsync<T>(RpcAsync(endpoint, payload, canceller, ticket)));

    /// <summary>Cancelling ends the wait at once, but the request is still sent.</summary>
    public Task<T> SendSocketRequest<T>(string endpoint, object? payload, CancellationToken canceller) =>
        Watch(ReadAsync<T>(CallSocketAsync(endpoint, payload, canceller)));

    private static string Write(object? payload) => JsonSerializer.Serialize(payload, WireJson.Options);

    private static async Task<T> ReadAsync<T>(Task<string> reply)
    {
        var text = await reply;
        // An empty reply is only allowed for reference types.
        return text.Length == 0 && !typeof(T).IsValueType ? default! : JsonSerializer.Deserialize<T>(text, WireJson.Options)!;
    }

    private async Task<string> RpcAsync(string endpoint, object? payload, CancellationToken canceller, CallTicket? ticket = null) =>
        await backendSystem.Client.Call(backendSystem.Session, endpoint, payload is null ? null : Write(payload), canceller, ticket);

    private async Task<string> CallSocketAsync(string endpoint, object? payload, CancellationToken canceller)
    {
        var body = Write(payload);
        logger.Info($"Socket send: {endpoint}\nRequest: {body}");
        var reply = await socket.CallAsync(endpoint, body).WaitAsync(canceller);
        logger.Info($"Socket received: {endpoint}\nResponse: {reply}");
        return reply;
    }

    private async Task Watch(Task call)
    {
        try
        {
            await call;
        }
        catch (Exception failure) when (failure.IsUnreachable())
        {
            OnServerConnectionFailure.TryInvoke();
            throw;
        }
    }

    private async Task<T> Watch<T>(Task<T> call)
    {
        await Watch((Task)call);
        return await call;
    }
}
