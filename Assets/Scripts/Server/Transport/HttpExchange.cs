/*
 * Sends requests to the game server over one HttpClient and turns the answers into text or
 * records. Get and both Post forms end in Send, which repeats a lost request under one id, while
 * SendOnce makes a single attempt. A success reports its reply number, if it has one, to NoteReply
 * before its text is returned. A refusal goes through Tell and is then thrown as an
 * ApiResponseException. Replies that came another way can be passed to Tell and NoteReply too, and
 * then share the same events and _latestReply.
 */
using System;
using System.Globalization;
using System.Linq;
using System.Net;
using System.Net.Http;
using System.Net.Http.Headers;
using System.Text;
using System.Text.Json;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Server.Core;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.Transport;

/// <summary>One request and its answer. Every request has an id, so that one whose answer got lost can be repeated safely.</summary>
internal sealed class HttpExchange : IDisposable
{
    private const int Attempts = 3;
    private const float PauseSeconds = 0.2f;
    private readonly HttpClient _http;
    /// <summary>
    /// The highest reply number so far. It starts at 0 and never goes down.
    /// </summary>
    private long _latestReply;

    public HttpExchange(Uri address, string serverKey)
    {
        Address = address;
        _http = Connections.Open(address, TimeSpan.FromSeconds(15));
        _http.DefaultRequestHeaders.Add(Routes.ServerKeyHeader, serverKey);
    }

    public event Action<string>? OnStorageFailed;

    /// <summary>A reply has come after one that the server made later.</summary>
    public event Action? OnOutdatedReply;

    public Uri Address { get; }

    public async Task<T> Get<T>(string route, GameServerSession? session, CancellationToken canceller) =>
        Read<T>(await Send(HttpMethod.Get, route, null, session, canceller));

    public async Task<TResponse> Post<TRequest, TResponse>(string route, TRequest request, GameServerSession? session, CancellationToken canceller) =>
        Read<TResponse>(await Post(route, request, session, canceller));

    public Task<string> Post<TRequest>(string route, TRequest request, GameServerSession? session, CancellationToken canceller) =>
        Send(HttpMethod.Post, route, JsonSerializer.Serialize(request, WireJson.Options), session, canceller);

    /// <summary>
    /// Makes up to three attempts under the ticket's one id, by which the server can recognise a
    /// repeat. A caller that passes its own ticket can read MayHaveActed afterwards, even when this
    /// throws.
    /// </summary>
    public async Task<string> Send(
        HttpMethod method, string route, string? body, GameServerSession? session, CancellationToken canceller, CallTicket? ticket = null)
    {
        ticket ??= new CallTicket();
        for (var attempt = 1; ; attempt++)
        {
            try
            {
                var reply = await SendOnce(method, route, body, ticket.Id, session, canceller);
                ticket.MayHaveActed = true;
                return reply;
            }
            catch (Exception lost) when (lost is not ApiResponseException && !lost.IsUnreachable())
            {
                // No answer came, yet the server may have carried out the request. Only an
                // HttpRequestException is repeated; a timeout or a cancellation ends the call at
                // once. Refusals and unreachable errors skip this block and leave the flag as it
                // was.
                ticket.MayHaveActed = true;
                if (lost is not HttpRequestException || attempt == Attempts) throw;
            }
            // Waits 0.2 s after the first loss and 0.4 s after the second; the third loss is
            // thrown above.
            await Tasks.Delay(PauseSeconds * attempt, canceller, scaled: false);
        }
    }

    /// <summary>Raises the event if the refusal is about the saved game's file, however it came.</summary>
    public void Tell(ApiResponseException refusal)
    {
        if (refusal.IsStorageFailure) OnStorageFailed.TryInvoke(refusal.Message);
    }

    /// <summary>For every numbered reply, however it came.</summary>
    public void NoteReply(long number)
    {
        // After a 7, a 5 raises the event and 7 is kept; a second 7 raises nothing.
        if (number < _latestReply) OnOutdatedReply.TryInvoke();
        else _latestReply = number;
    }

    public void Dispose() => _http.Dispose();

    private async Task<string> SendOnce(HttpMethod method, string route, string? body, string id, GameServerSession? session, CancellationToken canceller)
    {
        using var request = new HttpRequestMessage(method, route);
        request.Headers.Add(Routes.RequestIdHeader, id);
        if (session is not null) request.Headers.Authorization = new AuthenticationHeaderValue("Bearer", session.AuthToken);
        if (body is not null) request.Content = new StringContent(body, Encoding.UTF8, "application/json");
        try
        {
            using var response = await _http.Exchange(request, canceller);
            var text = await response.Content.ReadAsStringAsync(canceller);
            if (response.IsSuccessStatusCode)
            {
                if (response.Headers.TryGetValues(Routes.ReplyNumberHeader, out var numbers))
                    NoteReply(long.Parse(numbers.First(), CultureInfo.InvariantCulture));
                return text;
            }
            var refusal = Refusal(response.StatusCode, text);
            Tell(refusal);
            throw refusal;
        }
        catch (OperationCanceledException late) when (!canceller.IsCancellationRequested)
        {
            // The caller did not cancel, so the wait ended for another reason, such as the
            // client's time limit. As a TimeoutException it can't be mistaken for the caller's
            // cancellation, and Send doesn't repeat it.
            throw new TimeoutException($"{route} was not answered in time", late);
        }
    }

    private static T Read<T>(string text) => JsonSerializer.Deserialize<T>(text, WireJson.Options)!;

    private static ApiResponseException Refusal(HttpStatusCode status, string text)
    {
        try
        {
            var error = JsonSerializer.Deserialize<ErrorResponse>(text, WireJson.Options);
            return new ApiResponseException(status, error.Code, error.Message ?? status.ToString());
        }
        catch (JsonException)
        {
            // A body that isn't the expected JSON, such as an empty one or an HTML page, still
            // becomes a refusal, with the Internal code and the status name as its message.
            return new ApiResponseException(status, ErrorResponse.Internal, status.ToString());
        }
    }
}
