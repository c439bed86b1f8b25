using Engine;

namespace PlexoraSpace;

/// <summary>How the game is known to the services, and where they are.</summary>
public sealed class PlexoraSettings : Asset
{
    [Authored(Required = true)] public string GameId { get; private set; } = "";

    /// <summary>Opens the configuration server.</summary>
    [Authored(Required = true)] public string AppToken { get; private set; } = "";

    [Authored(Required = true)] public string ConfigServer { get; set; } = "";

    public static PlexoraSettings Current => Content.Get<PlexoraSettings>("Settings/Plexora");
}
