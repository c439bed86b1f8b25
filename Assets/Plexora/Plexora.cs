using PlexoraSpace;

/// <summary>What the game uses of the studio's services.</summary>
public static class Plexora
{
    public static bool initialized => PlexoraManager.initialized;

    public static string appVersion => PlexoraManager.appVersion;

    /// <summary>Starts the services once per run. The configuration is filled in place when it arrives.</summary>
    public static void Init(string gameId, IRemoteGameConfig remoteGameConfigInstance)
    {
        PlexoraManager.gameId = gameId;
        PlexoraManager.remoteConfig = remoteGameConfigInstance;
        PlexoraManager.Init();
    }

    public static void SendEvent(string eventName, string context) => PlexoraManager.Send(eventName, context);

    /// <summary>Only the first call of a run counts.</summary>
    public static void LogGameLoadTime() => PlexoraManager.SendGameLoadTime();

    public static void LogException(string exception, string stackTrace) => PlexoraDebug.Report(exception, stackTrace);
}
