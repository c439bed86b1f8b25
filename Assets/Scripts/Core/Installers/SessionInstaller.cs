/*
 * Fills the container for one signed-in session and ties its work to a single cancellation source.
 * Construct must run first, because InstallBindings subscribes to both login services. Program
 * exit, logout, the unloading of the session and the end of this installer each cancel the token
 * that the container hands out. Destroying undoes the subscriptions and releases the source.
 */
using System.Threading;
using Engine;
using Tarnwick.Authentication;
using Tarnwick.Core.Loading;
using Tarnwick.Core.Login;
using Tarnwick.Core.Server;
using Tarnwick.Levels;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Backend.Network;
using Tarnwick.Server.Core;
using Tarnwick.Server.Core.Batching;
using Tarnwick.Server.IntervalReward;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Mail;
using Tarnwick.Server.RewardPass;
using Tarnwick.Server.Shop;
using Tarnwick.Server.Timers;
using Tarnwick.Server.Transport;
using Tarnwick.Server.Wallet;
using Tarnwick.Shop;

namespace Tarnwick.Core.Installers;

/// <summary>Binds the services that live while somebody is signed in. They start in the order of this file.</summary>
public sealed class SessionInstaller : Installer
{
    private const string ProductName = "Tarnwick";

    [Authored(Required = true)] private Supervisor supervisor = null!;

    private AuthManager _authManager = null!;
    private LoginService _loginService = null!;
    private CancellationTokenSource _session = null!;

    public void Construct(AuthManager authManager, LoginService loginService) => (_authManager, _loginService) = (authManager, loginService);

    public override void InstallBindings()
    {
        _session = CancellationTokenSource.CreateLinkedTokenSource(App.Exit);
        _authManager.OnLogout += _session.Cancel;
        // Before the scenes leave, so that what they were loading isn't taken for a failure.
        _loginService.OnSessionUnload += _session.Cancel;

        Container.BindAll<Satellite>();
        Container.BindAll<Ticker>();
        Container.BindAll<Supervisor>().Given(supervisor);
        // Eager starts the session's run along with BackendSystems, without waiting for a first
        // request. Forget means that nobody awaits the run, so installing goes on while it works.
        Container.Bind<BackendSystems>().With(ProductName).Eager(_ => Container.Create<SessionStart>().Run().Forget());
        // The delegate reads Client only when the socket is made. Somebody must be signed in by
        // then, since the exclamation mark doesn't check for null.
        Container.Bind<GameServerSocket>().From(container => new GameServerSocket(container.Get<AuthManager>().Client!));
        Container.BindAll<BackendCoreSystem>().From(CreateCoreSystem);
        new SystemInstaller(Container).InstallBindings();
        Container.Bind<RpcService>();
        Container.Bind<ServerSystemRefreshService>();
        Container.Bind<UnclaimedRun>();
        Container.BindAll<SystemRefreshOnSocketReconnect>();
        Container.BindAll<StorePurchaseService>();
        Container.BindAll<ServerTimeProvider>();
        Container.BindAll<ServerNotificationService>();
        Container.BindAll<ServerConnectionRetryService>();
        Container.BindAll<TimerUpdateWatcher>();
        Container.BindAll<InventoryUpdateWatcher>();
        Container.BindAll<WalletUpdateWatcher>();
        Container.Bind<ShopSystemRefreshService>();
        Container.BindAll<AccountLinkingService>();
        Container.Bind<BelongingsRefresher>();
        Container.BindAll<OutdatedBelongingsService>();
        Container.BindAll<MailSystem>();
        Container.BindAll<SocketService>();
        Container.Bind<IntervalRewardSystem>();
        Container.Bind<RequestBatchingFactory>();
        // Services that ask for a CancellationToken get this one and stop with the session. They
        // receive the token and not its source, so they can't cancel the session through it.
        Container.Bind<CancellationToken>().Given(_session.Token);
        Container.Bind<RewardPassSystem>();
        Container.Bind<SessionSteps>();
    }

    protected override void Destroying()
    {
        // Both login services outlive the session. If they kept these handlers, the next logout
        // would call Cancel on a disposed source, which throws. Removal works because a delegate
        // equals another with the same target and method, so _session must still be the object
        // that was subscribed.
        _authManager.OnLogout -= _session.Cancel;
        _loginService.OnSessionUnload -= _session.Cancel;
        // Dispose alone doesn't cancel, so running work is told to stop first. A second Cancel
        // after a logout does nothing.
        _session.Cancel();
        _session.Dispose();
    }

    private BackendCoreSystem CreateCoreSystem(Container container) => new(_authManager.Client!, _authManager.Session!, container.Get<ServerProbe>());
}
