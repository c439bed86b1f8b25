using System;
using System.Buffers.Text;
using System.Text.Json;
using System.Text.Json.Serialization;
using Tarnwick.Server.Core;

namespace Tarnwick.Server.Transport;

/// <summary>
/// What a token text says about itself: base64url of this record's JSON, a dot, and the server's signature.
/// Only the server can tell whether it is genuine.
/// </summary>
public record struct SessionToken
{
    [JsonPropertyName("uid")] public string UserId { get; set; }
    [JsonPropertyName("sid")] public string SessionId { get; set; }
    /// <summary>Unix seconds.</summary>
    [JsonPropertyName("exp")] public long ExpiresAt { get; set; }
    /// <summary>The server's id in the status document.</summary>
    [JsonPropertyName("srv")] public string Server { get; set; }
    /// <summary>A refresh token only gets new tokens.</summary>
    [JsonPropertyName("refresh")] public bool Refresh { get; set; }

    public static bool TryRead(string? text, out SessionToken token)
    {
        token = default;
        var dot = text?.IndexOf('.') ?? -1;
        if (dot <= 0) return false;
        try
        {
            token = JsonSerializer.Deserialize<SessionToken>(Base64Url.DecodeFromChars(text.AsSpan(0, dot)), WireJson.Options);
            return !string.IsNullOrEmpty(token.UserId);
        }
        catch (Exception e) when (e is FormatException or JsonException)
        {
            return false;
        }
    }
}
