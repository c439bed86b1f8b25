using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Threading.Tasks;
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

    /// <summary>The id under which players find the test server if they have a town there.</summary>
    private const string KeptTest = "kept-test";

    public static void MapStatus(this IEndpointRouteBuilder app, ServerSettings settings, Clock clock, Realms realms) =>
        app.MapGet(Routes.Status, async (HttpContext http) => await Bodies.WriteAsync(http.Response, await ListAsync(http, settings, clock, realms)));

    private static async Task<Dictionary<string, ServerResponse>> ListAsync(HttpContext http, ServerSettings settings, Clock clock, Realms realms)
    {
        // The client files the default entry under its own id, which no other key may have.
        var servers = new Dictionary<string, ServerResponse> { ["default"] = Entry(http, clock, Realms.Main, "Local") };
        var test = Entry(http, clock, Realms.Test, "Test");
        if (!settings.Developer)
        {
            if (!File.Exists(Realm.FileOf(settings, Realms.Test))) return servers;
            // Earlier versions listed it for everybody, and some players took its empty town for the loss of their own. The new id leads
            // their next start back to that one, and whoever has played on in the other still finds it. Others have their only town there.
            if (await realms.Find(Realms.Main)!.Accounts.HasPlayersAsync()) test = test with { Id = KeptTest };
            // A game that has forgotten where its town is goes to the default server.
            else if (await realms.Find(Realms.Test)!.Accounts.HasPlayersAsync()) (servers["default"], test) = (test, servers["default"]);
        }
        servers[test.Id!] = test;
        return servers;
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
