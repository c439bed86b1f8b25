/*
 * Helpers for the routes that work out which realm a request is for and check the texts it
 * carries. Signed-in requests name their realm inside the bearer token, while the others name it
 * by a server key header. A failure throws a ServerError, so routes can use the results without
 * further tests.
 */
using System;
using System.Collections.Generic;
using GameServer.Accounts;
using GameServer.Core;
using Microsoft.AspNetCore.Http;
using Tarnwick.Server.Transport;

namespace GameServer.Http;

/// <summary>Who sends a request, and to which of the realms.</summary>
internal static class Requests
{
    private const int LongestText = 256;

    public static (Realm Realm, SessionToken Token) Caller(this HttpRequest request, Realms realms)
    {
        var header = request.Headers.Authorization.ToString();
        if (!header.StartsWith("Bearer ", StringComparison.OrdinalIgnoreCase)) throw ServerError.SignedOut("A token is missing.");
        var text = header["Bearer ".Length..];
        if (!SessionToken.TryRead(text, out var token)) throw ServerError.SignedOut("The token cannot be read.");
        // The token itself says which realm to ask. Reading it proves nothing yet: that realm's
        // Check decides, and its token is the one returned.
        var realm = realms.Find(token.Server) ?? throw ServerError.SignedOut("The token is not valid here.");
        return (realm, realm.Accounts.Check(text));
    }

    public static Realm ByKey(this HttpRequest request, Realms realms) =>
        realms.Find(request.Headers[Routes.ServerKeyHeader].ToString()) ?? throw ServerError.SignedOut("The server key is not known.");

    /// <summary>A text that a client must send, of a length that nobody needs to exceed.</summary>
    public static string Required(string? text, string name) =>
        text is { Length: > 0 and <= LongestText } ? text : throw ServerError.BadInput($"\"{name}\" is missing or too long.");

    public static ClientVariables Variables(IReadOnlyDictionary<string, string>? variables)
    {
        return new ClientVariables(Get("device_id"), Get("version"), Get("test_group"));

        // Unlike Required, this never refuses: a variable that is missing or longer than 256
        // characters becomes an empty text.
        string Get(string name) => variables?.GetValueOrDefault(name) is { Length: <= LongestText } value ? value : "";
    }
}
