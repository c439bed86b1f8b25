using System.Collections.Generic;
using System.Globalization;
using GameServer.Core;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;
using Tarnwick.Core.Server.Responses;
using Tarnwick.Server.Transport;

namespace GameServer.Http;

/// <summary>The directory of game servers that a client reads first.</summary>
internal static class StatusRoutes
{
    /// <summary>Clients below it are asked to update; the hard one shuts them out.</summary>
    private const string OldestVersion = "0.1.0";

    public static void MapStatus(this IEndpointRouteBuilder app, Clock clock)
    {
        app.MapGet(Routes.Status, (HttpContext http) => Bodies.WriteAsync(http.Response, new Dictionary<string, ServerResponse>
        {
            // The client files the default entry under its own id, which no other key may have.
            ["default"] = Entry(http, clock, Realms.Main, "Local"),
            [Realms.Test] = Entry(http, clock, Realms.Test, "Test"),
        }));
    }

    private static ServerResponse Entry(HttpContext http, Clock clock, string id, string name) => new()
    {
        Id = id,
        Name = name,
        Status = 1,
        Time = clock.Now,
        MaintenanceMessage = "",
        SoftVersion = OldestVersion,
        HardVersion = OldestVersion,
        Host = new ServerHostResponse
        {
            Host = "127.0.0.1",
            Port = http.Connection.LocalPort.ToString(CultureInfo.InvariantCulture),
            Schema = "http",
            Key = id,
        },
        Quillbox = new ServerQuillboxResponse { Host = http.Address() + SideRoutes.Support, Key = "local" },
    };
}
