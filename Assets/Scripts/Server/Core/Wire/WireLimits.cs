namespace Tarnwick.Server.Core;

/// <summary>Limits that the server enforces and the game keeps to.</summary>
public static class WireLimits
{
    /// <summary>The server refuses a request in which any list or map has more entries than this.</summary>
    public const int MostEntries = 200;
}
