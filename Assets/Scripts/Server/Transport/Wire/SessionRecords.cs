/*
 * Holds the JSON bodies for signing in, refreshing and logging out, and the token pair that comes
 * back. The refresh token of a SessionResponse is what a later SessionRequest carries.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace Tarnwick.Server.Transport;

/// <summary>Sign-in by device id (<see cref="Id"/>) or by platform access code (<see cref="Code"/>).</summary>
public record struct SignInRequest
{
    /// <summary>
    /// Left out of the JSON when null, so a sign-in by code sends no id at all.
    /// </summary>
    [JsonPropertyName("id"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public string? Id { get; set; }
    [JsonPropertyName("code"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public string? Code { get; set; }
    [JsonPropertyName("create")] public bool Create { get; set; }
    [JsonPropertyName("vars")] public IReadOnlyDictionary<string, string>? Variables { get; set; }
}

/// <summary>Body of refresh and log-out.</summary>
public record struct SessionRequest
{
    /// <summary>
    /// Being required, it must be set in every initializer, and JSON without it fails to
    /// deserialize.
    /// </summary>
    [JsonPropertyName("refresh_token")] public required string RefreshToken { get; set; }
    [JsonPropertyName("vars")] public IReadOnlyDictionary<string, string>? Variables { get; set; }
}

public record struct SessionResponse
{
    [JsonPropertyName("token")] public string Token { get; set; }
    [JsonPropertyName("refresh_token")] public string RefreshToken { get; set; }
}
