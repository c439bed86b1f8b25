using System;
using System.Net;

namespace Tarnwick.Server.Transport;

/// <summary>The server answered, and the answer was no.</summary>
public sealed class ApiResponseException(HttpStatusCode status, int code, string message) : Exception(message)
{
    public HttpStatusCode StatusCode { get; } = status;

    /// <summary>One of the codes of <see cref="ErrorResponse"/>.</summary>
    public int Code { get; } = code;
}
