using System;
using Engine;

namespace PlexoraSpace;

/// <summary>The game's keys for the services, and where their server is.</summary>
public sealed class PlexoraSettings : Asset
{
    [Authored(Required = true)] public string GameId { get; private set; } = "";

    /// <summary>The bearer token of the configuration server.</summary>
    [Authored(Required = true)] public string AppToken { get; private set; } = "";

    /// <summary>The key of the ad mediation. A build without ad networks leaves it empty.</summary>
    [Authored] public string MediationKey { get; private set; } = "";

    [Authored(Required = true)] public string BundleId { get; private set; } = "";

    /// <summary>It also serves the store pages and the legal texts.</summary>
    [Authored(Required = true)] public string ConfigServer { get; set; } = "";

    /// <summary>Seconds after which a request to the configuration server is given up.</summary>
    [Authored] public float RequestTimeout { get; set; } = 3;

    /// <summary>Seconds that the start waits for the player's answer to the consent dialog.</summary>
    [Authored] public float ConsentTimeout { get; private set; } = 30;

    [Authored] public float AdvertisingIdTimeout { get; private set; } = 3;

    public static PlexoraSettings Current => Content.Get<PlexoraSettings>("Settings/Plexora");

    public string StorePage(string appId) => $"{ConfigServer}/store/apps/details?id={Uri.EscapeDataString(appId)}";
}
