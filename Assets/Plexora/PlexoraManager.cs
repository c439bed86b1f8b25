using System.Threading.Tasks;
using Engine;

namespace PlexoraSpace;

/// <summary>The services' own object. It comes with the first start and stays until the program ends.</summary>
public sealed class PlexoraManager : Component
{
    private static PlexoraManager? instance;

    /// <summary>True once the configuration is there, or is known not to come.</summary>
    public static bool initialized { get; private set; }

    /// <summary>The program's version, or the one that the configuration names.</summary>
    public static string appVersion { get; private set; } = "";

    public static string gameId { get; internal set; } = "";

    public static IRemoteGameConfig? remoteConfig { get; internal set; }

    public static void Init()
    {
        if (instance.IsAlive()) return;
        appVersion = App.Version;
        instance = new SceneObject("[Plexora]").KeepAcrossScenes().Add<PlexoraManager>();
        instance.StartUp().Forget();
    }

    protected override void Destroying()
    {
        initialized = false;
        instance = null;
        PlexoraDebug.Clear();
    }

    private async Task StartUp()
    {
        var document = await PlexoraRemoteConfig.Load(gameId, appVersion, Lifetime);
        if (document.Version is { Length: > 0 }) appVersion = document.Version;
        if (remoteConfig is not null) document.Fill(remoteConfig);
        initialized = true;
    }
}
