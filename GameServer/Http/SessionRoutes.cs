/*
 * Accounts are reached through these routes: signing in by device or platform, refreshing, logging
 * out, and reading, linking or unlinking. The first four find their realm by the server key
 * header, as they don't rely on a bearer token; the account routes use Caller, which demands one.
 * Each handler checks its input, leaves the work to the realm's Accounts and writes the result or
 * an empty object.
 */
using System.Threading.Tasks;
using GameServer.Core;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;
using Tarnwick.Server.Transport;

namespace GameServer.Http;

/// <summary>Signing in and out, and the account.</summary>
internal static class SessionRoutes
{
    public static void MapSessions(this IEndpointRouteBuilder app, Realms realms)
    {
        app.MapPost(Routes.SignInDevice, async (HttpContext http) =>
        {
            var body = await Bodies.ReadAsync<SignInRequest>(http.Request);
            // The realm is looked up before the arguments are evaluated, so an unknown server key
            // is reported ahead of a missing id.
            var session = await http.Request.ByKey(realms).Accounts
                .SignInDeviceAsync(Requests.Required(body.Id, "id"), body.Create, Requests.Variables(body.Variables));
            await Bodies.WriteAsync(http.Response, session);
        });
        app.MapPost(Routes.SignInPlatform, async (HttpContext http) =>
        {
            var body = await Bodies.ReadAsync<SignInRequest>(http.Request);
            // The same request type serves both sign-ins, but this one needs the code and doesn't
            // look at the id.
            var session = await http.Request.ByKey(realms).Accounts
                .SignInPlatformAsync(Requests.Required(body.Code, "code"), body.Create, Requests.Variables(body.Variables));
            await Bodies.WriteAsync(http.Response, session);
        });
        app.MapPost(Routes.Refresh, async (HttpContext http) =>
        {
            var body = await Bodies.ReadAsync<SessionRequest>(http.Request);
            // The refresh token in the body stands for the session, and no Authorization header is
            // read, so a client can come here without a working session token.
            await Bodies.WriteAsync(http.Response,
                await http.Request.ByKey(realms).Accounts.RefreshAsync(body.RefreshToken, Requests.Variables(body.Variables)));
        });
        app.MapPost(Routes.Logout, async (HttpContext http) =>
        {
            var body = await Bodies.ReadAsync<SessionRequest>(http.Request);
            await http.Request.ByKey(realms).Accounts.LogoutAsync(body.RefreshToken);
            await Bodies.WriteNothingAsync(http.Response);
        });
        app.MapGet(Routes.Account, async (HttpContext http) =>
        {
            var (realm, token) = http.Request.Caller(realms);
            await Bodies.WriteAsync(http.Response, await realm.Accounts.GetAsync(token));
        });
        app.MapPost(Routes.Link, async (HttpContext http) =>
        {
            var (realm, token) = http.Request.Caller(realms);
            // The caller has been checked before the body is read, and the body is read and
            // checked before LinkAsync starts, so a bad request changes no account.
            await realm.Accounts.LinkAsync(token, await ReadLinkAsync(http.Request));
            await Bodies.WriteNothingAsync(http.Response);
        });
        app.MapPost(Routes.Unlink, async (HttpContext http) =>
        {
            var (realm, token) = http.Request.Caller(realms);
            await realm.Accounts.UnlinkAsync(token, await ReadLinkAsync(http.Request));
            await Bodies.WriteNothingAsync(http.Response);
        });
    }

    private static async Task<LinkRequest> ReadLinkAsync(HttpRequest request)
    {
        var body = await Bodies.ReadAsync<LinkRequest>(request);
        // Called only for its exception. A device id is preferred and the code counts only if that
        // is null: an empty device id fails even when a code is present. The error names device_id
        // in both cases.
        Requests.Required(body.DeviceId ?? body.Code, "device_id");
        return body;
    }
}
