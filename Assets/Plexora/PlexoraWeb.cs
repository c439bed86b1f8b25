/*
 * Sends GET requests through one shared client and returns the body as bytes or as text. Get
 * checks the address, adds the bearer token if asked to, and limits the wait with a token source
 * linked to the caller's. GetText decodes what Get returns as UTF-8 and drops a leading byte order
 * mark.
 */
using System;
using System.Net.Http;
using System.Net.Http.Headers;
using System.Text;
using System.Threading;
using System.Threading.Tasks;
using Engine;

namespace PlexoraSpace;

/// <summary>The services' web requests. None of them can hang, and none follows an address that isn't http or https.</summary>
internal static class PlexoraWeb
{
    /// <summary>
    /// 4 × 1,048,576 = 4,194,304 bytes. A longer body makes the client throw HttpRequestException.
    /// </summary>
    private const int LargestAnswer = 4 << 20;

    public static HttpClient Http { get; set; } = new(new SocketsHttpHandler { UseProxy = false }) { MaxResponseContentBufferSize = LargestAnswer };

    /// <exception cref="HttpRequestException">The request failed for any reason but the caller's cancellation.</exception>
    public static async Task<byte[]> Get(string address, bool useAuth, CancellationToken canceller)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
            throw new HttpRequestException("It isn't an absolute http or https address.");
        var settings = PlexoraSettings.Current;
        using var request = new HttpRequestMessage(HttpMethod.Get, uri);
        if (useAuth) request.Headers.Authorization = new AuthenticationHeaderValue("Bearer", settings.AppToken);
        using var timeout = CancellationTokenSource.CreateLinkedTokenSource(canceller);
        // SendAsync finishes only when the body is buffered, so this limit covers the whole answer
        // and not just its headers.
        timeout.CancelAfter(TimeSpan.FromSeconds(settings.RequestTimeout));
        try
        {
            using var answer = await BackgroundWork.Track(Http.SendAsync(request, timeout.Token));
            canceller.ThrowIfCancellationRequested();
            return await answer.EnsureSuccessStatusCode().Content.ReadAsByteArrayAsync(canceller);
        }
        catch (OperationCanceledException) when (!canceller.IsCancellationRequested)
        {
            // The filter lets the caller's own cancellation pass through unchanged, so only a
            // timeout is turned into a failed request.
            throw new HttpRequestException($"No answer came within {settings.RequestTimeout} s.");
        }
    }

    /// <inheritdoc cref="Get"/>
    public static async Task<string> GetText(string address, bool useAuth, CancellationToken canceller) =>
        Encoding.UTF8.GetString(await Get(address, useAuth, canceller)).TrimStart('\uFEFF');
}
