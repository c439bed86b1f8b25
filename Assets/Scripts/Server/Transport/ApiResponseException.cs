using System;
using System.Net;

namespace Tarnwick.Server.Transport;

/// <summary>The server answered, and the answer was no.</summary>
public sealed class ApiResponseException(HttpStatusCode status, int code, string message) : Exception(message)
{
    /// <summary>The HTTP status, or 0 for an answer over the socket.</summary>
    public HttpStatusCode StatusCode { get; } = status;

    /// <summary>One of the codes of <see cref="ErrorResponse"/>.</summary>
    public int Code { get; } = code;

    /// <summary>The server can't read or write the saved game. The message tells the player what to do.</summary>
    public bool IsStorageFailure => Code is ErrorResponse.StorageFailed;

    /// <summary>The request itself is not wanted. Otherwise the server may only be in trouble, or the session over.</summary>
    public bool IsRefusal => Code is ErrorResponse.InvalidArgument or ErrorResponse.NotFound or ErrorResponse.AlreadyExists
        or ErrorResponse.Refused;
}
