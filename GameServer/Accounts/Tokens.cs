using System;
using System.Buffers.Text;
using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using GameServer.Core;
using Tarnwick.Server.Core;
using Tarnwick.Server.Transport;

namespace GameServer.Accounts;

/// <summary>Signs tokens with the state file's secret and checks them.</summary>
internal sealed class Tokens(byte[] secret, string server, Clock clock)
{
    private static readonly TimeSpan AuthLife = TimeSpan.FromHours(1);
    public static readonly TimeSpan RefreshLife = TimeSpan.FromDays(60);
    private const int MostInMemory = 1000;

    /// <summary>Texts whose signature was checked. A client sends the same one for an hour.</summary>
    private readonly ConcurrentDictionary<string, SessionToken> _genuine = new(StringComparer.Ordinal);

    public SessionResponse Issue(Session session) => new()
    {
        Token = Write(session, AuthLife, refresh: false),
        RefreshToken = Write(session, RefreshLife, refresh: true),
    };

    /// <summary>The token's content, when this server signed it, it has not expired and it is of the asked kind.</summary>
    public SessionToken Check(string? text, bool refresh)
    {
        if (text == null || !_genuine.TryGetValue(text, out var token)) token = CheckSignature(text);
        if (token.Refresh != refresh) throw ServerError.SignedOut("The token is not valid here.");
        if (token.ExpiresAt <= clock.Now) throw ServerError.SignedOut("The token has expired.");
        return token;
    }

    /// <summary>
    /// A device id is a guest's only credential, so it is kept as this keyed hash, which also serves as the
    /// device's public name.
    /// </summary>
    public string DeviceKey(string deviceId) => Convert.ToHexStringLower(HMACSHA256.HashData(secret, Encoding.UTF8.GetBytes("device " + deviceId)));

    private SessionToken CheckSignature(string? text)
    {
        if (!SessionToken.TryRead(text, out var token)) throw ServerError.SignedOut("The token cannot be read.");
        var dot = text!.IndexOf('.');
        var signature = Encoding.ASCII.GetBytes(text[(dot + 1)..]);
        if (token.Server != server || !CryptographicOperations.FixedTimeEquals(signature, Sign(text.AsSpan(0, dot))))
            throw ServerError.SignedOut("The token is not valid here.");
        if (_genuine.Count >= MostInMemory) _genuine.Clear();
        return _genuine[text] = token;
    }

    private string Write(Session session, TimeSpan life, bool refresh)
    {
        var content = Base64Url.EncodeToString(JsonSerializer.SerializeToUtf8Bytes(new SessionToken
        {
            UserId = session.PlayerId,
            SessionId = session.Id,
            ExpiresAt = clock.Now + (long)life.TotalSeconds,
            Server = server,
            Refresh = refresh,
        }, WireJson.Options));
        return $"{content}.{Encoding.ASCII.GetString(Sign(content))}";
    }

    private byte[] Sign(ReadOnlySpan<char> content) =>
        Base64Url.EncodeToUtf8(HMACSHA256.HashData(secret, Encoding.UTF8.GetBytes(content.ToArray())));
}
