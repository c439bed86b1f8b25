namespace Tarnwick.Utility.Constants;

public static class ServerSystemConstants
{
    /// <summary>Seconds between two sends of the batchers that gather many entries.</summary>
    public const float DEFAULT_BATCHING_COOLDOWN = 0.5f;

    /// <summary>Seconds that the socket may take to open.</summary>
    public const int CONNECTION_TIMEOUT = 10;

    public const bool APPEAR_ONLINE = true;
}
