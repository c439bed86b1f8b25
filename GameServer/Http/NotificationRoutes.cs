/*
 * Players list and delete their kept notifications through two routes. Each identifies the caller
 * first and then does its work inside the realm's CallAsync, which supplies the call that the
 * Notifications methods need.
 */
using System.Globalization;
using System.Text.Json;
using GameServer.Core;
using GameServer.Features.Mail;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;
using Tarnwick.Server.Core;
using Tarnwick.Server.Transport;

namespace GameServer.Http;

/// <summary>The notifications that are kept for a player.</summary>
internal static class NotificationRoutes
{
    public static void MapNotifications(this IEndpointRouteBuilder app, Realms realms, Notifications notifications)
    {
        app.MapGet(Routes.Notifications, async (HttpContext http) =>
        {
            var (realm, token) = http.Request.Caller(realms);
            var query = http.Request.Query;
            // Only plain digits count: a missing limit, "-5", " 5" or a number too big for an int
            // all become 100, while "0" stays 0.
            var limit = int.TryParse(query["limit"], NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : 100;
            // The page is serialized inside the call, as the callback has to return bytes.
            await Bodies.WriteAsync(http.Response, await realm.CallAsync(token, call => Write(notifications.List(call, limit, query["cursor"]))));
        });
        app.MapPost(Routes.DeleteNotifications, async (HttpContext http) =>
        {
            var (realm, token) = http.Request.Caller(realms);
            var body = await Bodies.ReadAsync<DeleteNotificationsRequest>(http.Request);
            await realm.CallAsync(token, call =>
            {
                notifications.Delete(call, body.Ids);
                // The callback must return something, but this result is dropped; the client gets
                // an empty JSON object instead.
                return [];
            });
            await Bodies.WriteNothingAsync(http.Response);
        });
    }

    private static byte[] Write(NotificationListResponse page) => JsonSerializer.SerializeToUtf8Bytes(page, WireJson.Options);
}
