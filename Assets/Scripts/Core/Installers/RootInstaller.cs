/*
 * Fills the container whose services outlast every sign-in and game scene. Scene loading,
 * accounts, logging and analytics come first, then the network probes and the monitor that
 * combines them. The other installers rely on these bindings: SessionInstaller takes AuthManager,
 * LoginService and ServerProbe from here, and GameManager takes IAnalytics.
 */
using Corvane.Nimbrel.Authentication.Providers;
using Corvane.PoolManagement;
using Engine;
using Tarnwick.Analytics;
using Tarnwick.AssetManagement;
using Tarnwick.Authentication;
using Tarnwick.Core.Loading;
using Tarnwick.Core.Login;
using Tarnwick.Core.Scenes;
using Tarnwick.Core.Server;
using Tarnwick.LoadingScreens;
using Tarnwick.RemoteContent;
using Tarnwick.Server.Backend.Network;
using Tarnwick.Social;
using Tarnwick.UIManagement.DebounceService;

namespace Tarnwick.Core.Installers;

/// <summary>Binds the services that live as long as the program. They start in the order of this file.</summary>
public sealed class RootInstaller : Installer
{
    private const float ServerProbeInterval = 5;
    /// <summary>
    /// Both numbers go to the single ServerProbe. The session's BackendCoreSystem is given the same
    /// probe, so a change here affects it as well as the monitor.
    /// </summary>
    private const int ServerProbeRetries = 4;

    public override void InstallBindings()
    {
        Container.Bind<SceneManager>();
        Container.BindAll<RemoteContentManager>();
        Container.BindAll<RootManager>().FromScene();
        Container.BindAll<AssetManager>().FromScene();
        Container.BindAll<ProcessManager>().FromScene();
        Container.BindAll<PoolManager>().FromScene();
        Container.BindAll<AuthManager>();
        Container.BindAll<LoginService>();
        Container.BindAll<SupportService>();
        Container.BindAll<UserBannedService>();
        Container.BindAll<StorageFailureService>();
        Container.BindAll<ServerStatusService>();
        Container.Bind<IClickDebounceService, ClickDebounceService>();
        Container.Bind<ServerListingFactory>();
        Container.BindInterfaces<SpawnPool.Check>();
        Container.BindAll<PlexoraLogger>();
        Container.BindAll<PlexoraConfig>();
        Container.BindAll<CloudServicesInitializer>();
        Container.Bind<IAnalytics, PlexoraAnalytics>();

        // The monitor is online while all the probes before it are.
        Container.BindAll<ServerProbe>().Given(new ServerProbe(ServerProbeInterval, ServerProbeRetries));
        // Created as online, this probe doesn't hold the monitor offline by itself; the other two
        // then decide the result.
        Container.BindAll<ForceNetworkProbe>().Given(new ForceNetworkProbe(online: true));
        Container.BindAll<DeviceReachabilityProbe>().Given(DeviceReachabilityProbe.Default);
        Container.BindAll<NetworkMonitor>();

        // PlatformAccounts is read once, at this moment. A value set after the installer has run
        // doesn't reach the provider, hence the rule to set it before GameStart.Run.
        Container.Bind<IAuthProvider>().Given(new PlayGamesAuthProvider(GameStart.PlatformAccounts));
        Container.Bind<FailedStepDialog>();
    }
}
