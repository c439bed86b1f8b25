/*
 * Signs players in and sends their account, link, procedure and notification requests through one
 * HttpExchange. Apart from signing in, refreshing and logging out, requests run inside Authorized,
 * which renews a session that ends soon, sends, and after a 401 renews and sends once more. Renew
 * lets callers share one running renewal, and RefreshSession puts the new tokens into the same
 * session object. GameServerSocket uses this client too, to renew before it connects and to pass
 * on refusals and reply numbers.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Net;
using System.Net.Http;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Nimbrel.GameServer;
using Engine;
using Tarnwick.Server.Core;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.Transport;

/// <summary>
/// Talks to one game server over HTTP. A token that is about to end, or is turned down, is renewed on the way.
/// Refusals are <see cref="ApiResponseException"/>, everything else that goes wrong on the way stays what it is.
/// </summary>
public sealed class GameServerClient(string scheme, string host, int port, string serverKey) : ISignInClient, IDisposable
{
    /// <summary>
    /// A token that ends at 12:00:00 is renewed by any authorized request from 11:55:00 on.
    /// </summary>
    private static readonly TimeSpan RenewsBefore = TimeSpan.FromMinutes(5);
    private readonly HttpExchange _exchange = new(new UriBuilder(scheme, host, port).Uri, serverKey);
    /// <summary>
    /// What the last sign-in or refresh sent. RenewNow sends it again, because the caller whose
    /// request sets off a renewal knows nothing of it.
    /// </summary>
    private IReadOnlyDictionary<string, string>? _variables;
    /// <summary>
    /// The latest renewal, running or finished. Only a running one is shared; a finished one, even
    /// if it failed, is replaced when the next is needed.
    /// </summary>
    private Task? _renewing;

    /// <summary>Raised when the client has renewed a session by itself.</summary>
    public event Action<GameServerSession>? OnSessionUpdated;

    /// <summary>The server renews the session no more: it was ended elsewhere, or the player is banned.</summary>
    public event Action<ApiResponseException>? OnSessionEnded;

    /// <summary>Raised with the server's advice for the player whenever a request fails because of the saved game's file.</summary>
    public event Action<string>? OnStorageFailed
    {
        add => _exchange.OnStorageFailed += value;
        remove => _exchange.OnStorageFailed -= value;
    }

    /// <inheritdoc cref="HttpExchange.OnOutdatedReply"/>
    public event Action? OnOutdatedReply
    {
        add => _exchange.OnOutdatedReply += value;
        remove => _exchange.OnOutdatedReply -= value;
    }

    public Uri Address => _exchange.Address;

    /// <inheritdoc cref="HttpExchange.Tell"/>
    internal void Tell(ApiResponseException refusal) => _exchange.Tell(refusal);

    /// <inheritdoc cref="HttpExchange.NoteReply"/>
    internal void NoteReply(long number) => _exchange.NoteReply(number);

    /// <summary>Makes the account when there is none yet.</summary>
    public Task<GameServerSession> AuthenticateDevice(string id, IReadOnlyDictionary<string, string> variables, CancellationToken canceller) =>
        SignIn(Routes.SignInDevice, new SignInRequest { Id = id, Create = true, Variables = variables }, canceller);

    /// <summary>Makes the account when there is none yet.</summary>
    public Task<GameServerSession> AuthenticatePlatform(string code, IReadOnlyDictionary<string, string> variables, CancellationToken canceller) =>
        SignIn(Routes.SignInPlatform, new SignInRequest { Code = code, Create = true, Variables = variables }, canceller);

    /// <summary>
    /// Awaits instead of handing on the task, because a Task&lt;GameServerSession&gt; is no
    /// Task&lt;IGameServerSession&gt;. The interface takes no canceller, so a sign-in made this way
    /// can't be called off.
    /// </summary>
    async Task<IGameServerSession> ISignInClient.SignInWithPlatform(string accessCode, IReadOnlyDictionary<string, string> variables) =>
        await AuthenticatePlatform(accessCode, variables, default);

    async Task<IGameServerSession> ISignInClient.SignInWithDevice(string deviceId, IReadOnlyDictionary<string, string> variables) =>
        await AuthenticateDevice(deviceId, variables, default);

    /// <summary>
    /// Goes straight to the exchange with the refresh token and no session. Through Authorized, a
    /// renewal would ask for a renewal itself. Called directly, it raises neither OnSessionUpdated
    /// nor OnSessionEnded; those come from RenewNow.
    /// </summary>
    public async Task<GameServerSession> RefreshSession(GameServerSession session, IReadOnlyDictionary<string, string>? variables, CancellationToken canceller)
    {
        _variables = variables;
        var request = new SessionRequest { RefreshToken = session.RefreshToken, Variables = variables };
        var response = await _exchange.Post<SessionRequest, SessionResponse>(Routes.Refresh, request, null, canceller);
        // Throws an ArgumentException when the reply's texts aren't tokens, and leaves the session
        // as it was.
        session.Renew(response.Token, response.RefreshToken);
        return session;
    }

    /// <summary>
    /// Not through Authorized: no session is renewed just to end it, and a 401 goes to the caller.
    /// </summary>
    public Task Logout(GameServerSession session, CancellationToken canceller) =>
        _exchange.Post(Routes.Logout, new SessionRequest { RefreshToken = session.RefreshToken }, session, canceller);

    public Task<AccountResponse> GetAccount(GameServerSession session, CancellationToken canceller) =>
        Authorized(session, () => _exchange.Get<AccountResponse>(Routes.Account, session, canceller), canceller);

    /// <summary>
    /// Devices and platform accounts share the routes for linking and unlinking. Whether DeviceId
    /// or Code is filled in tells them apart.
    /// </summary>
    public Task LinkDevice(GameServerSession session, string id, CancellationToken canceller) =>
        Post(session, Routes.Link, new LinkRequest { DeviceId = id }, canceller);

    public Task UnlinkDevice(GameServerSession session, string id, CancellationToken canceller) =>
        Post(session, Routes.Unlink, new LinkRequest { DeviceId = id }, canceller);

    public Task LinkPlatform(GameServerSession session, string? code, CancellationToken canceller) =>
        Post(session, Routes.Link, new LinkRequest { Code = code }, canceller);

    public Task UnlinkPlatform(GameServerSession session, string? code, CancellationToken canceller) =>
        Post(session, Routes.Unlink, new LinkRequest { Code = code }, canceller);

    /// <summary>Calls a procedure with a JSON text, or with no body at all, and gives the reply's JSON text.</summary>
    public Task<string> Call(GameServerSession session, string procedure, string? body, CancellationToken canceller, CallTicket? ticket = null) =>
        Authorized(session, () => _exchange.Send(HttpMethod.Post, Routes.Call + procedure, body, session, canceller, ticket), canceller);

    public Task<NotificationListResponse> ListNotifications(GameServerSession session, int limit, string cursor, CancellationToken canceller)
    {
        // The cursor is escaped so that it stays one value of the query: "a&b" goes out as
        // "a%26b".
        var address = string.Create(CultureInfo.InvariantCulture, $"{Routes.Notifications}?limit={limit}&cursor={Uri.EscapeDataString(cursor)}");
        return Authorized(session, () => _exchange.Get<NotificationListResponse>(address, session, canceller), canceller);
    }

    /// <summary>
    /// Sends one request after another, each with at most WireLimits.MostEntries ids, and none for
    /// an empty list. When one fails, those before it have already been carried out and the rest
    /// aren't sent.
    /// </summary>
    public async Task DeleteNotifications(GameServerSession session, IReadOnlyList<string> ids, CancellationToken canceller)
    {
        foreach (var some in ids.Chunk(WireLimits.MostEntries))
            await Post(session, Routes.DeleteNotifications, new DeleteNotificationsRequest { Ids = some }, canceller);
    }

    public void Dispose() => _exchange.Dispose();

    /// <summary>
    /// Asks whether the token will have ended five minutes from now. The result is a finished task
    /// when there is nothing to do.
    /// </summary>
    internal Task RenewIfDue(GameServerSession session, CancellationToken canceller) =>
        session.ExpiredAt(WallClock.UtcNow + RenewsBefore) ? Renew(session, canceller) : Task.CompletedTask;

    /// <summary>
    /// Only a 401 leads to a second attempt; other failures go to the caller at once. A second 401
    /// does too, so a server that keeps refusing can't cause a loop. When the renewal fails, the
    /// caller gets its failure instead of the first 401.
    /// </summary>
    private async Task<T> Authorized<T>(GameServerSession session, Func<Task<T>> request, CancellationToken canceller)
    {
        await RenewIfDue(session, canceller);
        try
        {
            return await request();
        }
        catch (ApiResponseException turnedDown) when (turnedDown.StatusCode is HttpStatusCode.Unauthorized)
        {
            await Renew(session, canceller);
            // Calls the same function again. It holds the session object, whose tokens have just
            // been replaced, and also the ticket given to Call, so the server can recognise the
            // repeat.
            return await request();
        }
    }

    /// <summary>Calls that come together wait for one renewal.</summary>
    private Task Renew(GameServerSession session, CancellationToken canceller)
    {
        if (_renewing is null or { IsCompleted: true }) _renewing = RenewNow(session);
        // The canceller ends only this caller's wait. The renewal runs on, since others may be
        // waiting for it.
        return _renewing.WaitAsync(canceller);
    }

    /// <summary>
    /// A 401 or 403 means that the refresh token is no longer accepted, so OnSessionEnded is raised
    /// before the failure reaches those who wait. Other failures, such as a lost connection, raise
    /// no event, and the next request that needs a renewal tries again.
    /// </summary>
    private async Task RenewNow(GameServerSession session)
    {
        try
        {
            await RefreshSession(session, _variables, default);
        }
        catch (ApiResponseException ended) when (ended.StatusCode is HttpStatusCode.Unauthorized or HttpStatusCode.Forbidden)
        {
            OnSessionEnded.TryInvoke(ended);
            throw;
        }
        OnSessionUpdated.TryInvoke(session);
    }

    /// <summary>
    /// No session is sent, as there is none yet. The variables are kept before the request, for the
    /// renewals that follow.
    /// </summary>
    private async Task<GameServerSession> SignIn(string route, SignInRequest request, CancellationToken canceller)
    {
        _variables = request.Variables;
        var response = await _exchange.Post<SignInRequest, SessionResponse>(route, request, null, canceller);
        return new GameServerSession(response.Token, response.RefreshToken);
    }

    private Task Post<T>(GameServerSession session, string route, T request, CancellationToken canceller) =>
        Authorized(session, () => _exchange.Post(route, request, session, canceller), canceller);
}
