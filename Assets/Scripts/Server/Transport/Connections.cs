using System;
using System.Net;
using System.Net.Http;

namespace Tarnwick.Server.Transport;

/// <summary>What all ways to a server have in common.</summary>
internal static class Connections
{
    /// <summary>Follows no redirection, and asks no proxy for this machine: either would hand tokens to somebody else.</summary>
    public static HttpClient Open(Uri address, TimeSpan timeout) => new(new SocketsHttpHandler
    {
        AutomaticDecompression = DecompressionMethods.GZip,
        AllowAutoRedirect = false,
        UseProxy = !address.IsLoopback,
    })
    {
        BaseAddress = address,
        Timeout = timeout,
    };

    /// <summary>No connection came about, so the server has seen nothing of the request.</summary>
    public static bool IsUnreachable(this Exception failure) => failure is HttpRequestException { HttpRequestError: HttpRequestError.ConnectionError };
}
