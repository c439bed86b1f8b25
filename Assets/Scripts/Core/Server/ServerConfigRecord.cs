using System;
using System.Globalization;
using Engine;

namespace Tarnwick.Core.Server;

public sealed class ServerConfigRecord : Asset
{
    [Authored(Required = true)] public string Protocol { get; private set; } = "";
    [Authored(Required = true)] public string Host { get; private set; } = "";

    /// <summary>A game that brings its own server sets this to where that one listens.</summary>
    [Authored(Required = true)] public int Port { get; set; }

    /// <summary>The directory names the server that gets the player's tokens, so only this machine may send it in clear.</summary>
    public string Url
    {
        get
        {
            var url = string.Create(CultureInfo.InvariantCulture, $"{Protocol}://{Host}:{Port}");
            if (Protocol != Uri.UriSchemeHttp || new Uri(url).IsLoopback) return url;
            return string.Create(CultureInfo.InvariantCulture, $"{Uri.UriSchemeHttps}://{Host}:{Port}");
        }
    }
}
