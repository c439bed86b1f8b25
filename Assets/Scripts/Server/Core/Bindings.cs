/*
 * Registers the services of the server link with the containers of the session and the game, each
 * at a numbered place. Most are bound by type alone, while the socket and the core system have
 * factories that take the client, and for the core system also the session, out of the
 * AuthManager.
 */
using Engine;
using Tarnwick.Authentication;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Backend.Network;
using Tarnwick.Server.Core;
using Tarnwick.Server.Core.Batching;
using Tarnwick.Server.Transport;

namespace Tarnwick.Core.Installers;

public sealed partial class SessionInstaller
{
    partial void BindServerLink(Places session)
    {
        // The exclamation mark only quiets the compiler: AuthManager must already hold a client
        // when this factory runs.
        session.At(6).Bind<GameServerSocket>().From(container => new GameServerSocket(container.Get<AuthManager>().Client!));
        session.At(7).BindAll<BackendCoreSystem>().From(CreateCoreSystem);
        session.At(41).Bind<RpcService>();
        session.At(42).Bind<ServerSystemRefreshService>();
        session.At(43).BindAll<SystemRefreshOnSocketReconnect>();
        session.At(46).BindAll<ServerNotificationService>();
        session.At(47).BindAll<ServerConnectionRetryService>();
        session.At(54).BindAll<SocketService>();
        session.At(56).Bind<RequestBatchingFactory>();
    }

    private static BackendCoreSystem CreateCoreSystem(Container container)
    {
        // Both Client and Session must be set by now, since the constructor takes these two and
        // not the manager.
        var authManager = container.Get<AuthManager>();
        return new BackendCoreSystem(authManager.Client!, authManager.Session!, container.Get<ServerProbe>());
    }
}

public sealed partial class GameInstaller
{
    /// <summary>
    /// A partial void method compiles without a body, so deleting this one would drop the binding
    /// without an error.
    /// </summary>
    partial void BindServerNotices(Places game) => game.At(134).BindAll<ServerSoftVersionMismatchService>();
}
