using System;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using GameServer.Core;
using GameServer.Features.Economy;
using GameServer.Http;
using Microsoft.AspNetCore.Builder;
using Microsoft.Extensions.DependencyInjection;
using Tarnwick.Server.Core;
using Tarnwick.Server.Payloads;

namespace GameServer;

/// <summary>The game server of this process, which nobody outside of this machine can reach.</summary>
public sealed class LocalServer : IAsyncDisposable
{
    private readonly WebApplication _app;

    private LocalServer(Clock clock, WebApplication app) => (Clock, _app) = (clock, app);

    public Uri Address => new(_app.Urls.First());

    /// <summary>The server's time.</summary>
    public Clock Clock { get; }

    /// <summary>Returns when the server answers. The caller's thread is free meanwhile.</summary>
    /// <param name="opened">Called early with the address. What is asked there waits until the server answers.</param>
    public static Task<LocalServer> StartAsync(ServerSettings? settings = null, Action<Uri>? opened = null, CancellationToken canceller = default) =>
        Task.Run(async () =>
        {
            settings ??= ServerSettings.Load();
            var clock = new Clock(settings.Time);
            return new LocalServer(clock, await RunAsync(settings, clock, opened, canceller));
        }, canceller);

    /// <summary>Tells every connected player that the server is about to restart.</summary>
    public Task AnnounceRestartAsync(TimeSpan after, string message) =>
        Main.Sockets.AnnounceRestartAsync(new RestartPayload { Duration = (int)after.TotalSeconds, Message = message });

    /// <summary>Ends a player's sessions and refuses every later sign-in.</summary>
    public async Task BanAsync(string playerId)
    {
        await Main.Accounts.BanAsync(playerId);
        await Main.Sockets.EndAsync(playerId);
    }

    /// <summary>Takes currencies and items from a player, whose game shows it after its next look at the inventory.</summary>
    public Task TakeAsync(string playerId, ResourcesPayload goods) =>
        Main.ActAsync(playerId, call => _app.Services.GetRequiredService<Costs>().Pay(call, goods));

    /// <summary>Needs nothing of the caller's thread, whose frames may have ended.</summary>
    public ValueTask DisposeAsync() => new(Task.Run(async () =>
    {
        await _app.StopAsync();
        await _app.DisposeAsync();
    }));

    private Realm Main => _app.Services.GetRequiredService<Realms>().Find(Realms.Main)!;

    private static async Task<WebApplication> RunAsync(ServerSettings settings, Clock clock, Action<Uri>? opened, CancellationToken canceller)
    {
        var door = ServerApplication.OpenPort(settings.Port);
        WebApplication? app = null;
        try
        {
            opened?.Invoke(new Uri($"http://{door.LocalEndPoint}"));
            app = await ServerApplication.BuildAsync(settings, clock, door);
            await app.StartAsync(canceller);
            // Opens the state file, so that whoever starts the server hears of one that cannot be used, and not its first player.
            var realm = app.Services.GetRequiredService<Realms>().Find(Realms.Main)!;
            if (settings.SavedGame != "") realm.CheckSavedGame();
            return app;
        }
        catch
        {
            if (app != null) await app.DisposeAsync();
            door.Dispose();
            throw;
        }
    }
}
