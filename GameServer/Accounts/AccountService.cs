using System;
using System.Threading.Tasks;
using GameServer.Core;
using GameServer.Storage;
using Tarnwick.Server.Transport;

namespace GameServer.Accounts;

/// <summary>Signing in and out, and what belongs to an account.</summary>
/// <param name="welcome">Gives a new player what it starts with.</param>
internal sealed class AccountService(GameThread thread, AccountStore accounts, Sessions sessions, Tokens tokens, Action<string> welcome)
{
    /// <summary>Looks at the token only; whether its session still runs is known on the game thread.</summary>
    public SessionToken Check(string? token) => tokens.Check(token, refresh: false);

    public Task<bool> HasPlayersAsync() => thread.Run(() => accounts.HasPlayers);

    public Task<SessionResponse> SignInDeviceAsync(string deviceId, bool create, ClientVariables client) => thread.Run(() =>
    {
        var device = tokens.DeviceKey(deviceId);
        return SignIn(accounts.OfDevice(device), create, client, player => accounts.LinkDevice(player, device));
    });

    public Task<SessionResponse> SignInPlatformAsync(string platformId, bool create, ClientVariables client) => thread.Run(() =>
        SignIn(accounts.OfPlatform(platformId), create, client, player => accounts.LinkPlatform(player, platformId)));

    public Task<SessionResponse> RefreshAsync(string refreshToken, ClientVariables client) => thread.Run(() =>
    {
        var token = tokens.Check(refreshToken, refresh: true);
        if (accounts.IsBanned(token.UserId)) throw ServerError.Banned();
        return tokens.Issue(sessions.Renew(sessions.Require(token.SessionId), Protect(client)));
    });

    public Task LogoutAsync(string refreshToken) => thread.Run(() =>
    {
        sessions.Close(tokens.Check(refreshToken, refresh: true).SessionId);
        return true;
    });

    public Task<AccountResponse> GetAsync(SessionToken token) => thread.Run(() => accounts.Get(Player(token)));

    public Task LinkAsync(SessionToken token, LinkRequest request) => thread.Run(() =>
    {
        if (request.DeviceId is { Length: > 0 } device) accounts.LinkDevice(Player(token), tokens.DeviceKey(device));
        else accounts.LinkPlatform(Player(token), request.Code!);
        return true;
    });

    public Task UnlinkAsync(SessionToken token, LinkRequest request) => thread.Run(() =>
    {
        if (request.DeviceId is { Length: > 0 } device)
        {
            // The account lists devices by their keys, so either form may come back.
            accounts.UnlinkDevice(Player(token), device);
            accounts.UnlinkDevice(Player(token), tokens.DeviceKey(device));
        }
        else accounts.UnlinkPlatform(Player(token), request.Code!);
        return true;
    });

    /// <summary>Ends the player's sessions; from now on every sign-in is refused.</summary>
    public Task BanAsync(string player) => thread.Run(() =>
    {
        accounts.Ban(player);
        sessions.CloseAll(player);
        return true;
    });

    public Task<Session> SessionAsync(SessionToken token) => thread.Run(() => sessions.Require(token.SessionId));

    private string Player(SessionToken token) => sessions.Require(token.SessionId).PlayerId;

    private SessionResponse SignIn(string? player, bool create, ClientVariables client, Action<string> link)
    {
        if (player == null)
        {
            if (!create) throw ServerError.NotFound("There is no such account.");
            player = accounts.Create();
            link(player);
            welcome(player);
        }
        if (accounts.IsBanned(player)) throw ServerError.Banned();
        return tokens.Issue(sessions.Open(player, Protect(client)));
    }

    /// <summary>The device variable may equal the id that signs a guest in, so it is never kept in clear.</summary>
    private ClientVariables Protect(ClientVariables client) => client with { Device = tokens.DeviceKey(client.Device) };
}
