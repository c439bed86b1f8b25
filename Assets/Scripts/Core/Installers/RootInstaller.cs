using Corvane.PoolManagement;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core.Loading;
using Tarnwick.Core.Scenes;
using Tarnwick.Server.Backend.Network;

namespace Tarnwick.Core.Installers;

/// <summary>
/// What lives as long as the program. The numbers fix the order in which the services start. A feature binds its own in
/// its folder, by filling in one of the methods below; one that is left out binds nothing.
/// </summary>
public sealed partial class RootInstaller : Installer
{
    private const float ServerProbeInterval = 5;
    private const int ServerProbeRetries = 4;

    public override void InstallBindings()
    {
        var root = new Places(Container);
        BindCore(root);
        BindNetwork(root);
        BindRemoteContent(root);
        BindAuthentication(root);
        BindLogin(root);
        BindServerStatus(root);
        BindSupport(root);
        BindUI(root);
        BindAnalytics(root);
    }

    /// <summary>Place 2.</summary>
    partial void BindRemoteContent(Places root);

    /// <summary>Places 7, 10 and 23: who is signed in, and how.</summary>
    partial void BindAuthentication(Places root);

    /// <summary>Place 8.</summary>
    partial void BindLogin(Places root);

    /// <summary>Place 11.</summary>
    partial void BindServerStatus(Places root);

    /// <summary>Place 9.</summary>
    partial void BindSupport(Places root);

    /// <summary>Places 12 and 13.</summary>
    partial void BindUI(Places root);

    /// <summary>Place 18.</summary>
    partial void BindAnalytics(Places root);

    private static void BindCore(Places root)
    {
        root.At(1).Bind<SceneManager>();
        root.At(3).BindAll<RootManager>().FromScene();
        root.At(4).BindAll<AssetManager>().FromScene();
        root.At(5).BindAll<ProcessManager>().FromScene();
        root.At(6).BindAll<PoolManager>().FromScene();
        root.At(14).BindInterfaces<SpawnPool.Check>();
        root.At(15).BindAll<PlexoraLogger>();
        root.At(16).BindAll<PlexoraConfig>();
        root.At(17).BindAll<CloudServicesInitializer>();
        root.At(24).Bind<FailedStepDialog>();
    }

    /// <summary>The monitor is online while all probes before it are.</summary>
    private static void BindNetwork(Places root)
    {
        root.At(19).BindAll<ServerProbe>().Given(new ServerProbe(ServerProbeInterval, ServerProbeRetries));
        root.At(20).BindAll<ForceNetworkProbe>().Given(new ForceNetworkProbe(online: true));
        root.At(21).BindAll<DeviceReachabilityProbe>().Given(DeviceReachabilityProbe.Default);
        root.At(22).BindAll<NetworkMonitor>();
    }
}
