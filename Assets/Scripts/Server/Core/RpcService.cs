using System;
using System.Net.Http;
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

    public Task SendRequest(string endpoint, CancellationToken canceller) => Watch(CallAsync(endpoint, null, canceller));

    public Task SendRequest(string endpoint, object payload, CancellationToken canceller) =>
        Watch(CallAsync(endpoint, Write(payload), canceller));

    public Task<T> SendRequest<T>(string endpoint, CancellationToken canceller) => Watch(ReadAsync<T>(CallAsync(endpoint, null, canceller)));

    public Task<T> SendRequest<T>(string endpoint, object payload, CancellationToken canceller) =>
        Watch(ReadAsync<T>(CallAsync(endpoint, Write(payload), canceller)));

    /// <summary>A cancelled wait ends at once; the request itself is sent all the same.</summary>
    public Task<T> SendSocketRequest<T>(string endpoint, object? payload, CancellationToken canceller) =>
        Watch(ReadAsync<T>(CallSocketAsync(endpoint, Write(payload), canceller)));

    private static string Write(object? payload) => JsonSerializer.Serialize(payload, WireJson.Options);

    private static async Task<T> ReadAsync<T>(Task<string> reply)
    {
        var text = await reply;
        // Only a reply that is an object of its own may be missing.
        return text.Length == 0 && !typeof(T).IsValueType ? default! : JsonSerializer.Deserialize<T>(text, WireJson.Options)!;
    }

    private Task<string> CallAsync(string endpoint, string? body, CancellationToken canceller) =>
        backendSystem.Client.Call(backendSystem.Session, endpoint, body, canceller);

    private async Task<string> CallSocketAsync(string endpoint, string body, CancellationToken canceller)
    {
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
        catch (HttpRequestException failure) when (failure.HttpRequestError is HttpRequestError.ConnectionError)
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
