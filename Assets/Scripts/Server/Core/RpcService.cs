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
/// The one road to the game server's procedures. Failures reach the caller unchanged; one that means that the server
/// can't be reached is announced first.
/// </summary>
public sealed class RpcService(BackendCoreSystem backendSystem, GameServerSocket socket, ILogger logger)
{
    public event Action? OnServerConnectionFailure;

    public Task SendRequest(string endpoint, CancellationToken canceller) => Watch(RpcAsync(endpoint, null, canceller));

    public Task SendRequest(string endpoint, object payload, CancellationToken canceller) =>
        Watch(RpcAsync(endpoint, payload, canceller));

    public Task<T> SendRequest<T>(string endpoint, CancellationToken canceller) => Watch(ReadAsync<T>(RpcAsync(endpoint, null, canceller)));

    /// <summary>Whoever sends a failed call again keeps a ticket for it, so that it can't count twice.</summary>
    public Task<T> SendRequest<T>(string endpoint, object payload, CancellationToken canceller, CallTicket? ticket = null) =>
        Watch(ReadAsync<T>(RpcAsync(endpoint, payload, canceller, ticket)));

    /// <summary>A cancelled wait ends at once; the request itself is sent all the same.</summary>
    public Task<T> SendSocketRequest<T>(string endpoint, object? payload, CancellationToken canceller) =>
        Watch(ReadAsync<T>(CallSocketAsync(endpoint, payload, canceller)));

    private static string Write(object? payload) => JsonSerializer.Serialize(payload, WireJson.Options);

    private static async Task<T> ReadAsync<T>(Task<string> reply)
    {
        var text = await reply;
        // Only a reply that is an object of its own may be missing.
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
