using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;
using Microsoft.Net.Http.Headers;

namespace GameServer.Http;

/// <summary>
/// Keeps web pages out. A page in the player's browser can reach this machine's ports, under a name of its own or with a blind
/// request; both show in the headers, and the game never sends either. Such a page gets no answer at all, because any answer
/// would tell it that the game runs.
/// </summary>
internal static class LocalOnly
{
    private const string FetchSite = "Sec-Fetch-Site";

    public static Task CheckAsync(HttpContext http, RequestDelegate next)
    {
        var headers = http.Request.Headers;
        // Browsers send "none" when the player himself opens an address, such as that of the help page.
        var fromPage = headers.ContainsKey(HeaderNames.Origin) || headers[FetchSite].ToString() is not ("" or "none" or "same-origin");
        if (!fromPage && http.Request.Host.Host is ("127.0.0.1" or "localhost")) return next(http);
        http.Abort();
        return Task.CompletedTask;
    }
}
