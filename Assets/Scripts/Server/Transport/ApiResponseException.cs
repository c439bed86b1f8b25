using System;
using System.Net;

namespace Tarnwick.Server.Transport;

/// <summary>The server answered, and the answer was no.</summary>
public sealed class ApiResponseException(HttpStatusCode status, int code, string message) : Exception(message)
{
    public HttpStatusCode StatusCode { get; } = status;

    /// <summary>One of the codes of <see cref="ErrorResponse"/>.</summary>
    public int Code { get; } = code;

    /// <summary>The same request will never be accepted. Otherwise the server may only be in trouble, or the session over.</summary>
    public bool IsRefusal => (int)StatusCode is >= 400 and < 500 and not (401 or 408 or 429);
}
