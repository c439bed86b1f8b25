using System;
using System.Linq;
using System.Text.Json;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Server.Backend.Network;
using Tarnwick.Server.Core;
using Tarnwick.Server.Transport;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.Backend;

/// <summary>
/// The signed-in player as all systems of a session see it: the client of the game server, the session in force, and the
/// account behind it.
/// </summary>
public sealed class BackendCoreSystem : IStartingBackendSystem, IDisposable
{
    private readonly ServerProbe _probe;

    public BackendCoreSystem(GameServerClient client, GameServerSession session, ServerProbe probe)
    {
        Client = client;
        Session = session;
        _probe = probe;
        probe.Ask = Answers;
    }

    public string Name => "BackendCoreSystem";

    public GameServerClient Client { get; }

    /// <summary>Its tokens are renewed in place. Calls that are still under way keep it after a logout.</summary>
    public GameServerSession Session { get; }

    public AccountUser User { get; private set; }

    /// <summary>The devices that open this account without anything else.</summary>
    public AccountDevice[] Devices { get; private set; } = [];

    /// <summary>Raised when the account was read again, whether or not it changed.</summary>
    public event Action? OnAccountRefreshed;

    public Task InitializeAsync(CancellationToken canceller) => RefreshAccountAsync(canceller);

    public async Task RefreshAccountAsync(CancellationToken canceller)
    {
        var account = await Client.GetAccount(Session, canceller);
        User = account.User;
        Devices = account.Devices.ToArray();
        OnAccountRefreshed.TryInvoke();
    }

    public void Dispose() => _probe.Ask = null;

    internal async Task<T> Call<T>(string procedure, CancellationToken canceller) =>
        Read<T>(await Client.Call(Session, procedure, null, canceller));

    internal async Task<T> Call<TRequest, T>(string procedure, TRequest request, CancellationToken canceller) =>
        Read<T>(await Client.Call(Session, procedure, JsonSerializer.Serialize(request, WireJson.Options), canceller));

    private static T Read<T>(string text) => JsonSerializer.Deserialize<T>(text, WireJson.Options)!;

    private async Task<bool> Answers(CancellationToken canceller)
    {
        try
        {
            await Client.Call(Session, BackendRpcConstants.Refresh, null, canceller);
            return true;
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            // A refusal is an answer too.
            return failure is ApiResponseException;
        }
    }
}
