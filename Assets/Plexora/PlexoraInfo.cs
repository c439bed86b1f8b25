using PlexoraSpace;

/// <summary>A read-only view of how the services know this game, device and session.</summary>
public sealed class PlexoraInfo
{
    public string gameId => PlexoraManager.gameId;

    public string deviceId => PlexoraManager.deviceId;

    public string deviceIDFA => PlexoraManager.deviceIDFA;

    public string sessionId => PlexoraManager.sessionId;

    public string deviceOS => PlexoraManager.deviceOS;

    public string deviceModel => PlexoraManager.device;

    public string gameVersion => PlexoraManager.appVersion;

    public string country => PlexoraManager.instance?.Config.Country ?? "";

    public string countryCode => PlexoraManager.instance?.Config.CountryCode ?? "";

    public string liveVersion => PlexoraManager.instance?.Config.GameSettings.LiveVersion ?? "";

    /// <summary>How many events the platform's library has taken in this session.</summary>
    public int eventSeq => PlexoraManager.instance?.Platform.Library.EventSequence ?? 0;
}
