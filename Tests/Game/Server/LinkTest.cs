using System;
using System.Collections.Generic;
using System.Threading;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Backend.Network;
using Tarnwick.Server.Core;
using Tarnwick.Server.Transport;

namespace Tarnwick.Tests.Server;

/// <summary>A signed-in guest without any scene. Calls reach a real server through a relay, the socket goes straight there.</summary>
public abstract class LinkTest : GameTest
{
    private readonly CancellationTokenSource _session = new();

    protected LinkTest()
    {
        Wait(Server.Start());
        Relay = Wait(Relay.Start(Server.Address));
        var client = ClientOf(Relay.Address);
        Core = new BackendCoreSystem(client, Wait(client.AuthenticateDevice("test-device", new Dictionary<string, string>(), default)), new ServerProbe(5, 4));
        Socket = new GameServerSocket(ClientOf(Server.Address));
        Rpc = new RpcService(Core, Socket, Logger);
        Relay.Seen.Clear();
    }

    protected TestServer Server { get; } = new();
    protected PlexoraLogger Logger { get; } = new();
    protected Relay Relay { get; }
    protected BackendCoreSystem Core { get; }
    protected GameServerSocket Socket { get; }
    protected RpcService Rpc { get; }
    protected CancellationToken Session => _session.Token;

    public override void Dispose()
    {
        _session.Cancel();
        Wait(Relay.DisposeAsync().AsTask());
        Wait(Server.DisposeAsync().AsTask());
        base.Dispose();
    }

    protected long Balance(string currency)
    {
        var economy = new BackendEconomySystem(Core);
        Wait(economy.RefreshWalletAsync(Session));
        return economy.Wallet[currency];
    }

    private static GameServerClient ClientOf(Uri address) => new(address.Scheme, address.Host, address.Port, "local");
}
