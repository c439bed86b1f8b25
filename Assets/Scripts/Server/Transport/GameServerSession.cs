using System;
using Corvane.Nimbrel.GameServer;
using Engine;

namespace Tarnwick.Server.Transport;

/// <summary>A player who is signed in. The client renews it in place, so whoever holds it always has valid tokens.</summary>
public sealed class GameServerSession : IGameServerSession
{
    private DateTimeOffset _expiresAt;
    private DateTimeOffset _refreshExpiresAt;

    /// <summary>No request is sent: what a token says about itself is enough. Texts that aren't tokens are an error.</summary>
    public GameServerSession(string authToken, string refreshToken)
    {
        Renew(authToken, refreshToken);
    }

    public string UserId { get; private set; } = "";

    /// <summary>The key of the server that has signed the tokens.</summary>
    public string Server { get; private set; } = "";

    public string AuthToken { get; private set; } = "";
    public string RefreshToken { get; private set; } = "";
    public bool Expired => ExpiredAt(WallClock.UtcNow);
    public bool RefreshExpired => WallClock.UtcNow >= _refreshExpiresAt;

    public bool ExpiredAt(DateTimeOffset time) => time >= _expiresAt;

    internal void Renew(string authToken, string refreshToken)
    {
        if (!SessionToken.TryRead(authToken, out var auth) || !SessionToken.TryRead(refreshToken, out var refresh))
            throw new ArgumentException("These are no session tokens");
        UserId = auth.UserId;
        Server = auth.Server;
        AuthToken = authToken;
        RefreshToken = refreshToken;
        _expiresAt = DateTimeOffset.FromUnixTimeSeconds(auth.ExpiresAt);
        _refreshExpiresAt = DateTimeOffset.FromUnixTimeSeconds(refresh.ExpiresAt);
    }
}
