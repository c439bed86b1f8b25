/*
 * Owns the current session and its server client, and mirrors the session's tokens into
 * StoredSession for the next run. Device sign-in, Login and Restore all end in SignIn, which tries
 * a new client and adopts it only on success. From then on the Client setter ties the client's
 * events to storage and to OnSessionEnded. Logout takes the same state down again, server first.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Net;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Nimbrel.Authentication;
using Corvane.Nimbrel.Authentication.Providers;
using Engine;
using Tarnwick.Core;
using Tarnwick.Core.Server;
using Tarnwick.Server.Transport;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Authentication;

/// <summary>
/// Signs the player in and out, and keeps the session between runs. Each operation either succeeds whole or changes
/// nothing; only one may run at a time.
/// </summary>
public sealed class AuthManager(ILogger logger, IAuthProvider authProvider, ServerStatusService serverStatusService) : IDisposable
{
    private GameServerClient? _client;
    private IReadOnlyDictionary<string, string>? _sessionVariables;

    /// <summary>Hands over none after a logout.</summary>
    public event Action<GameServerSession?>? OnSessionChange;

    /// <summary>The server has ended the session.</summary>
    public event Action? OnLogout;

    public event Action? OnUserBanned;

    /// <inheritdoc cref="GameServerClient.OnStorageFailed"/>
    public event Action<string>? OnStorageFailed;

    /// <summary>The server knows the session no more, though nobody here has asked for that.</summary>
    public event Action? OnSessionLost;

    public GameServerSession? Session { get; private set; }

    public GameServerClient? Client
    {
        get => _client;
        private set
        {
            // The former client is detached first, so that a late token update from it can't
            // overwrite the tokens of its successor.
            if (_client is not null)
            {
                _client.OnSessionUpdated -= StoredSession.Write;
                _client.OnSessionEnded -= OnSessionEnded;
            }
            _client = value;
            if (_client is null) return;
            _client.OnSessionUpdated += StoredSession.Write;
            _client.OnSessionEnded += OnSessionEnded;
        }
    }

    /// <summary>A session of an earlier run can be taken up.</summary>
    public bool Restorable => AuthToken.Length > 0 && RefreshToken.Length > 0;

    /// <summary>The player signed in by the platform's game account last.</summary>
    public bool ProviderAuth
    {
        get => StoredSession.ByProvider;
        internal set => StoredSession.ByProvider = value;
    }

    public string AuthToken => StoredSession.AuthToken;

    public string RefreshToken => StoredSession.RefreshToken;

    /// <summary>
    /// Built at first use and then kept, so later sign-ins send the same values.
    /// </summary>
    public IReadOnlyDictionary<string, string> SessionVariables => _sessionVariables ??= CreateSessionVariables();

    public Task AuthenticateDeviceAsync(CancellationToken canceller) => SignIn(
        client => client.AuthenticateDevice(serverStatusService.DeviceId, SessionVariables, canceller), byProvider: false);

    public async Task Login(CancellationToken canceller)
    {
        var authentication = await authProvider.Authenticate().Attach(canceller);
        // This failure comes before SignIn, so no client has been made and no ban is checked.
        if (authentication.Failed) throw authentication.Exception;
        await SignIn(async client =>
        {
            var response = await new AuthService(client, serverStatusService.DeviceId).Login(authProvider, SessionVariables).Attach(canceller);
            // Thrown inside the delegate, so that SignIn disposes of the client and checks for a
            // ban.
            return response.Failed ? throw response.Exception : (GameServerSession)response.Payload;
        }, byProvider: true);
    }

    public async Task Restore(CancellationToken canceller)
    {
        var stored = new GameServerSession(AuthToken, RefreshToken);
        // Another server's session is worth nothing here, so the player signs in anew, as after a long pause.
        var known = stored.Server == serverStatusService.ActiveServer.Host.Key;
        // An unexpired session of the active server is refreshed, whichever way the player signed
        // in. If the refresh fails, the failure is thrown and no other sign-in is tried. An
        // expired or foreign session leads to a new sign-in of the stored kind, by platform or by
        // device.
        if (known && !stored.Expired) await SignIn(client => client.RefreshSession(stored, SessionVariables, canceller), byProvider: null);
        else if (!StoredSession.HasKind) throw new InvalidOperationException("Auth provider not found in PlayerPrefs");
        else if (ProviderAuth) await Login(canceller);
        else await AuthenticateDeviceAsync(canceller);
    }

    public async Task Logout(CancellationToken canceller)
    {
        if (Client is null || Session is null) throw new InvalidOperationException("Nobody is signed in");
        // The server is asked first: if the call throws, the session and the stored tokens remain
        // and the player can try again.
        await Client.Logout(Session, canceller);
        OnLogout.TryInvoke();
        SetSession(null);
        Client = null;
        // Clearing Client has taken StoredSession.Write off its event, so a late update can't
        // bring the deleted tokens back.
        StoredSession.DeleteTokens();
    }

    public void Dispose() => Client = null;

    private static Dictionary<string, string> CreateSessionVariables()
    {
        var version = Version.Parse(Plexora.appVersion);
        return new Dictionary<string, string>
        {
            ["device_id"] = Credentials.InstallationId,
            ["version"] = string.Create(CultureInfo.InvariantCulture, $"{version.Major}.{version.Minor}.{version.Build}"),
            ["test_group"] = version.Revision < 0 ? "" : version.Revision.ToString(CultureInfo.InvariantCulture),
        };
    }

    /// <summary>
    /// Runs one sign-in on a new client. The kind is true for the platform and false for a device;
    /// null, as a refresh passes it, keeps the stored kind.
    /// </summary>
    private async Task SignIn(Func<GameServerClient, Task<GameServerSession>> signIn, bool? byProvider)
    {
        var client = CreateClient();
        // Attached before the attempt, because the server can report a storage failure during the
        // sign-in itself.
        client.OnStorageFailed += advice => OnStorageFailed.TryInvoke(advice);
        try
        {
            SetSession(await signIn(client));
        }
        catch (Exception failure)
        {
            // Client and ProviderAuth are set only after the try block, so a failed attempt leaves
            // the former ones in place.
            client.Dispose();
            CheckBan(failure);
            throw;
        }
        if (byProvider is { } kind) ProviderAuth = kind;
        Client = client;
    }

    private GameServerClient CreateClient()
    {
        var host = serverStatusService.ActiveServer.Host;
        // NumberStyles.None takes digits alone: "443" passes, while " 443", "+443", an empty text
        // and null end in the exception.
        if (!int.TryParse(host.Port, NumberStyles.None, CultureInfo.InvariantCulture, out var port))
            throw new InvalidOperationException("Failed to create Client, invalid port");
        return new GameServerClient(host.Schema!, host.Host!, port, host.Key!);
    }

    /// <summary>
    /// Null clears the session and tells the listeners, but leaves the stored tokens, which Logout
    /// deletes itself.
    /// </summary>
    private void SetSession(GameServerSession? session)
    {
        Session = session;
        if (session is not null) StoredSession.Write(session);
        OnSessionChange.TryInvoke(session);
    }

    /// <summary>
    /// Only an adopted client reaches this, so a failed sign-in doesn't count as a lost session. A
    /// ban raises OnSessionLost first and then OnUserBanned.
    /// </summary>
    private void OnSessionEnded(ApiResponseException failure)
    {
        OnSessionLost.TryInvoke();
        CheckBan(failure);
    }

    /// <summary>
    /// A 403 answer from the server counts as a ban; other failures pass without a word, as the
    /// callers deal with them.
    /// </summary>
    private void CheckBan(Exception failure)
    {
        if (failure is not ApiResponseException { StatusCode: HttpStatusCode.Forbidden }) return;
        logger.Error($"[AuthManager] User account banned:\n{failure}");
        OnUserBanned.TryInvoke();
    }
}
