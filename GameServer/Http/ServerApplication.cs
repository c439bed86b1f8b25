using System;
using System.IO;
using System.Net;
using System.Net.Sockets;
using System.Threading;
using System.Threading.Tasks;
using GameServer.Core;
using GameServer.Features.Mail;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;

namespace GameServer.Http;

/// <summary>Puts the web server and the game together.</summary>
internal static class ServerApplication
{
    /// <summary>Whoever connects now gets an answer once the server runs. Only this machine can.</summary>
    public static Socket OpenPort(int port)
    {
        try
        {
            var socket = SocketTransportOptions.CreateDefaultBoundListenSocket(new IPEndPoint(IPAddress.Loopback, port));
            socket.Listen();
            return socket;
        }
        catch (SocketException e)
        {
            // Another program has it, or the system has reserved it.
            throw new IOException($"Port {port} can't be used. Choose another one in server.json, or 0 for any that is free.", e);
        }
    }

    public static async Task<WebApplication> BuildAsync(ServerSettings settings, Clock clock, Socket door)
    {
        var data = Task.Run(() => GameData.Load(settings.DataFolder));

        // The empty builder reads no environment, files or command line: the game's process has its own.
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions { ApplicationName = "GameServer" });
        builder.WebHost.UseKestrelCore().UseSockets(sockets => sockets.CreateBoundListenSocket = _ => door).ConfigureKestrel(kestrel =>
        {
            kestrel.Listen((IPEndPoint)door.LocalEndPoint!);
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = Bodies.Largest;
        });
        // Whoever starts the server gets its failure as an exception.
        builder.Logging.SetMinimumLevel(LogLevel.Warning).AddFilter("Microsoft.Extensions.Hosting", LogLevel.None);
        settings.Logging?.Invoke(builder.Logging);
        builder.Services.AddRoutingCore();
        builder.Services.AddSingleton<IHostLifetime, QuietLifetime>();
        builder.Services.Configure<HostOptions>(host => host.ShutdownTimeout = TimeSpan.FromSeconds(3));
        builder.Services.AddGame(settings, clock, data);

        var app = builder.Build();
        // The data are still being read, so this takes no extra time.
        PlayerStates.CheckNames(typeof(PlayerStates).Assembly.GetTypes());
        await data;
        Map(app, settings, clock);
        return app;
    }

    private static void Map(WebApplication app, ServerSettings settings, Clock clock)
    {
        var logger = app.Services.GetRequiredService<ILoggerFactory>().CreateLogger("GameServer");
        var realms = app.Services.GetRequiredService<Realms>();
        app.Use((http, next) => Errors.HandleAsync(http, next, logger));
        app.Use(LocalOnly.CheckAsync);
        app.UseWebSockets();
        app.UseRouting();
        app.MapStatus(settings, clock, realms);
        app.MapSessions(realms);
        app.MapCalls(realms, app.Services.GetRequiredService<ProcedureMap>(), logger, app.Lifetime.ApplicationStopping);
        app.MapNotifications(realms, app.Services.GetRequiredService<Notifications>());
        app.MapSides(clock, app.Services.GetRequiredService<RemoteConfigData>());
    }

    /// <summary>Leaves the process's signals to whoever started the server.</summary>
    private sealed class QuietLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;
        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
