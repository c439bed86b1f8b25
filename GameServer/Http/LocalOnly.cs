using System.Threading.Tasks;
using GameServer.Core;
using Microsoft.AspNetCore.Http;
using Microsoft.Net.Http.Headers;
using Tarnwick.Server.Transport;

namespace GameServer.Http;

/// <summary>
/// Keeps web pages out. A page in the player's browser can reach this machine's ports, under a name of its own
/// or with a blind request; both show in the headers, and the game never sends either.
/// </summary>
internal static class LocalOnly
{
    public static Task CheckAsync(HttpContext http, RequestDelegate next)
    {
        var host = http.Request.Host.Host;
        if (host is not ("127.0.0.1" or "localhost") || http.Request.Headers.ContainsKey(HeaderNames.Origin))
            throw new ServerError(421, ErrorResponse.InvalidArgument, "This server only answers the game on this machine.");
        return next(http);
    }
}
