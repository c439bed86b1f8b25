/*
 * Gives the server tests a running server, a guest signed in to it, and the socket and RPC service
 * built on that session. The constructor's steps depend on each other: the server must run before
 * the client can authenticate.
 */
using System.Collections.Generic;
using System.Threading;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Backend.Network;
using Tarnwick.Server.Core;
using Tarnwick.Server.Transport;

namespace Tarnwick.Tests.Server;

/// <summary>A signed-in guest without any scene.</summary>
public abstract class LinkTest : GameTest
{
    private readonly CancellationTokenSource _session = new();

    protected LinkTest()
    {
        Wait(Server.Start());
        var client = new GameServerClient(Server.Address.Scheme, Server.Address.Host, Server.Address.Port, "local");
        Core = new BackendCoreSystem(client, Wait(client.AuthenticateDevice("test-device", new Dictionary<string, string>(), default)), new ServerProbe(5, 4));
        Socket = new GameServerSocket(client);
        Rpc = new RpcService(Core, Socket, Logger);
        // Forgets the calls of the sign-in, so that tests see only their own.
        Relay.Seen.Clear();
    }

    protected PlexoraLogger Logger { get; } = new();
    protected BackendCoreSystem Core { get; }
    protected GameServerSocket Socket { get; }
    protected RpcService Rpc { get; }
    protected CancellationToken Session => _session.Token;

    public override void Dispose()
    {
        // Work that runs under the session's token is told to stop before the base class clears
        // up.
        _session.Cancel();
        base.Dispose();
    }

    protected long Balance(string currency)
    {
        // A new economy system has no earlier wallet, so the balance is the one just fetched.
        var economy = new BackendEconomySystem(Core);
        Wait(economy.RefreshWalletAsync(Session));
        return economy.Wallet[currency];
    }
}
