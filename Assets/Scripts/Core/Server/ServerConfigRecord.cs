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

    public string Url => SafeUrl(Protocol, Host, Port);

    /// <summary>The directory names the server that gets the player's tokens, so only this machine may send it in clear.</summary>
    internal static string SafeUrl(string protocol, string host, int port) => string.Create(
        CultureInfo.InvariantCulture, $"{(new UriBuilder(protocol, host).Uri.IsLoopback ? protocol : Uri.UriSchemeHttps)}://{host}:{port}");
}
