using Engine;
using PlexoraSpace;
using Tarnwick.Server.Backend.Network;

/// <summary>Starts the studio's services as soon as there is a network.</summary>
public sealed class PlexoraConfig(NetworkMonitor networkMonitor) : IInitialize
{
    /// <summary>Read it whenever a value is needed: the services fill it in place.</summary>
    public static readonly RemoteGameConfig remoteConfig = new();

    public static string gameId => PlexoraSettings.Current.GameId;

    public void Initialize()
    {
        if (networkMonitor.Online) Start();
        else networkMonitor.OnConnectivityChange += OnConnectivityChange;
    }

    private static void Start() => Plexora.Init(gameId, remoteConfig);

    private void OnConnectivityChange(bool online)
    {
        networkMonitor.OnConnectivityChange -= OnConnectivityChange;
        Start();
    }
}
