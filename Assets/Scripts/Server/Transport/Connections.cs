using System;
using System.Net;
using System.Net.Http;
using System.Threading;
using System.Threading.Tasks;
using Engine;

namespace Tarnwick.Server.Transport;

/// <summary>What all ways to a server have in common.</summary>
internal static class Connections
{
    // Every sign-in makes a new client; the connections behind them are shared. No proxy is asked for this machine, and no redirection
    // is followed: either would hand tokens to somebody else.
    private static readonly SocketsHttpHandler Local = CreateHandler(useProxy: false);
    private static readonly SocketsHttpHandler Remote = CreateHandler(useProxy: true);

    /// <summary>Tests put themselves between game and server here. The second argument sends the request on.</summary>
    public static Func<HttpRequestMessage, Func<Task<HttpResponseMessage>>, Task<HttpResponseMessage>>? Interceptor { get; set; }

    public static HttpClient Open(Uri address, TimeSpan timeout) => new(address.IsLoopback ? Local : Remote, disposeHandler: false)
    {
        BaseAddress = address,
        Timeout = timeout,
    };

    /// <summary>Sends the request and reads the whole response.</summary>
    public static Task<HttpResponseMessage> Exchange(this HttpClient http, HttpRequestMessage request, CancellationToken canceller)
    {
        return Interceptor is null ? Send() : Interceptor(request, Send).Attach(canceller);

        Task<HttpResponseMessage> Send() => BackgroundWork.Track(http.SendAsync(request, canceller));
    }

    /// <summary>No connection came about, so the server has seen nothing of the request.</summary>
    public static bool IsUnreachable(this Exception failure) => failure is HttpRequestException { HttpRequestError: HttpRequestError.ConnectionError };

    private static SocketsHttpHandler CreateHandler(bool useProxy) =>
        new() { AutomaticDecompression = DecompressionMethods.GZip, AllowAutoRedirect = false, UseProxy = useProxy };
}
