using System;
using System.Threading.Tasks;
using Engine;

namespace PlexoraSpace;

/// <summary>The services' own object. It comes with the first start and stays until the program ends.</summary>
public sealed class PlexoraManager : Component
{
    private const string DeviceIdKey = "plexora_deviceId";
    private const string StartCountKey = "plexora_game_start_count";

    private static PlexoraManager? instance;

    private bool _loadTimeSent;

    /// <summary>Name and context of every analytics event. Nothing leaves this machine unless a listener takes it along.</summary>
    public static event Action<string, string>? OnEvent;

    /// <summary>True once the configuration is there, or is known not to come.</summary>
    public static bool initialized { get; private set; }

    /// <summary>The program's version, or the one that the configuration names.</summary>
    public static string appVersion { get; private set; } = "";

    /// <summary>New with every run.</summary>
    public static string sessionId { get; private set; } = "";

    /// <summary>The services' own name for this installation. No account can be opened with it.</summary>
    public static string deviceId { get; private set; } = "";

    /// <summary>A desktop has no advertising id, which is written as zeros.</summary>
    public static string deviceIDFA => Guid.Empty.ToString();

    public static string device => Device.Model;

    public static string deviceOS => Device.System;

    public static string gameId { get; internal set; } = "";

    public static IRemoteGameConfig? remoteConfig { get; internal set; }

    public static void Init()
    {
        if (instance.IsAlive()) return;
        appVersion = App.Version;
        Preferences.Set(StartCountKey, Preferences.GetInt(StartCountKey) + 1);
        sessionId = Guid.NewGuid().ToString();
        if (!Preferences.Has(DeviceIdKey)) Preferences.Set(DeviceIdKey, Guid.NewGuid().ToString());
        deviceId = Preferences.GetText(DeviceIdKey);
        instance = new SceneObject("[Plexora]").KeepAcrossScenes().Add<PlexoraManager>();
        instance.StartUp().Forget();
    }

    /// <summary>Events before the end of the start are dropped.</summary>
    internal static void Send(string eventName, string context)
    {
        if (initialized) OnEvent?.Invoke(eventName, context);
    }

    internal static void SendGameLoadTime()
    {
        if (!initialized || instance!._loadTimeSent) return;
        instance._loadTimeSent = true;
        Send("game_start", $$"""{"load_time": "{{(int)Time.RealNow}}","session_nr": "{{Preferences.GetInt(StartCountKey)}}"}""");
    }

    protected override void Enabling() => Log.OnLine += PlexoraDebug.LogCallback;

    protected override void Disabling() => Log.OnLine -= PlexoraDebug.LogCallback;

    protected override void Destroying()
    {
        OnEvent = null;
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
