using System;
using Tarnwick.Server.Transport;

namespace GameServer.Core;

/// <summary>Ends a request with an error that the caller may read.</summary>
internal class ServerError(int status, int code, string message) : Exception(message)
{
    public int Status => status;
    public ErrorResponse Response => new() { Code = code, Message = Message };

    public static ServerError BadInput(string message) => new(400, ErrorResponse.InvalidArgument, message);
    public static ServerError SignedOut(string message) => new(401, ErrorResponse.Unauthenticated, message);

    /// <summary>The client takes every 403 for a ban, so nothing else may answer it.</summary>
    public static ServerError Banned() => new(403, ErrorResponse.PermissionDenied, "This account is banned.");
    public static ServerError NotFound(string message) => new(404, ErrorResponse.NotFound, message);
    public static ServerError Taken(string message) => new(409, ErrorResponse.AlreadyExists, message);
}

/// <summary>Thrown when the game's rules reject a call. All changes of the call are discarded.</summary>
internal sealed class Refusal(string message) : ServerError(400, ErrorResponse.Refused, message);
