/*
 * Exceptions become a status and an error response that a client can read. HandleAsync wraps the
 * rest of the HTTP pipeline and writes the result as JSON. Explain does the sorting and also
 * serves the socket calls, which put only the response part into a frame.
 */
using System;
using System.Text.Json;
using System.Threading.Tasks;
using GameServer.Core;
using GameServer.Storage;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Logging;
using Tarnwick.Server.Transport;

namespace GameServer.Http;

/// <summary>Turns what was thrown into an answer. Only the log hears the details of an error of our own.</summary>
internal static class Errors
{
    /// <summary>
    /// Once a response has started its status can't be changed, so a later exception isn't caught
    /// here and passes on to the web server.
    /// </summary>
    public static async Task HandleAsync(HttpContext http, RequestDelegate next, ILogger logger)
    {
        try
        {
            await next(http);
        }
        catch (OperationCanceledException) when (http.RequestAborted.IsCancellationRequested)
        {
            // The client has gone, so there is nobody to answer.
        }
        catch (Exception e) when (!http.Response.HasStarted)
        {
            var error = Explain(e, logger);
            http.Response.StatusCode = error.Status;
            await Bodies.WriteAsync(http.Response, error.Response);
        }
    }

    public static ServerError Explain(Exception exception, ILogger logger)
    {
        switch (exception)
        {
            case ServerError error:
                return error;
            case BadHttpRequestException bad:
                // The status comes from the web server, for example 413 for a body over its limit,
                // while the text stays general.
                return new ServerError(bad.StatusCode, ErrorResponse.InvalidArgument, "The request is not valid HTTP, or too large.");
            case JsonException bad:
                // Counts as the client's mistake: the parser's message goes back and nothing is
                // logged. The two cases below log the exception and answer 500.
                return ServerError.BadInput(bad.Message);
            case StateFileException storage:
                logger.LogError(storage, "A request failed");
                return new ServerError(500, ErrorResponse.StorageFailed, storage.Message);
            default:
                logger.LogError(exception, "A request failed");
                return new ServerError(500, ErrorResponse.Internal, "The server failed. Its log tells why.");
        }
    }
}
