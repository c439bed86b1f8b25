using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net.Http;
using System.Net.Http.Json;
using System.Text.Json;
using System.Threading;
using System.Threading.Tasks;
using GameServer.Core;
using GameServer.Features.Economy;
using GameServer.Http;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.Extensions.DependencyInjection;
using Tarnwick.Core.Server.Responses;
using Tarnwick.Server.Core;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.Transport;

namespace GameServer;

/// <summary>
/// The game server on this machine: one that this process runs, or one that was already there. When that one goes, as
/// with the game that brought it, this process takes its place.
/// </summary>
public sealed class LocalServer : IAsyncDisposable
{
    private static readonly TimeSpan WatchInterval = TimeSpan.FromSeconds(1);

    private readonly CancellationTokenSource _ending = new();
    private readonly Task _watch;
    private volatile WebApplication? _app;

    private LocalServer(Uri address, ServerSettings settings, Clock clock, WebApplication? app)
    {
        Address = address;
        Clock = clock;
        _app = app;
        _watch = app == null ? TakeOverAsync(settings, _ending.Token) : Task.CompletedTask;
    }

    public Uri Address { get; }

    /// <summary>False while another process runs it.</summary>
    public bool IsOwn => _app != null;

    /// <summary>The server's time, when it is our own.</summary>
    public Clock Clock { get; }

    /// <summary>
    /// Returns when the server answers. When a game server already listens on the port, that one is used.
    /// The caller's thread is free meanwhile.
    /// </summary>
    /// <param name="opened">Called early with the address. What is asked there waits until the server answers.</param>
    public static Task<LocalServer> StartAsync(ServerSettings? settings = null, Action<Uri>? opened = null, CancellationToken canceller = default) =>
        Task.Run(() => StartOrJoinAsync(settings ?? ServerSettings.Load(), opened, canceller), canceller);

    private static async Task<LocalServer> StartOrJoinAsync(ServerSettings settings, Action<Uri>? opened, CancellationToken canceller)
    {
        var clock = new Clock(settings.Time);
        try
        {
            var app = await RunAsync(settings, clock, opened, canceller);
            return new LocalServer(new Uri(app.Urls.First()), settings, clock, app);
        }
        catch (AddressInUseException e)
        {
            var address = new Uri($"http://127.0.0.1:{settings.Port}");
            if (await AnswersAsync(address, canceller)) return new LocalServer(address, settings, clock, null);
            throw new IOException($"Port {settings.Port} is taken by another program. Choose another one in server.json.", e);
        }
    }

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
        Main.ActAsync(playerId, call => _app!.Services.GetRequiredService<Costs>().Pay(call, goods));

    /// <summary>Needs nothing of the caller's thread, whose frames may have ended.</summary>
    public ValueTask DisposeAsync() => new(Task.Run(async () =>
    {
        await _ending.CancelAsync();
        await _watch.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        if (_app is not { } app) return;
        _app = null;
        await app.StopAsync();
        await app.DisposeAsync();
    }));

    private Realm Main =>
        _app?.Services.GetRequiredService<Realms>().Find(Realms.Main) ?? throw new InvalidOperationException("Another process runs this server.");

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

    private async Task TakeOverAsync(ServerSettings settings, CancellationToken canceller)
    {
        while (_app == null)
        {
            await Task.Delay(WatchInterval, canceller);
            if (await AnswersAsync(Address, canceller)) continue;
            try
            {
                _app = await RunAsync(settings, Clock, null, canceller);
            }
            catch (Exception e) when (e is IOException or AddressInUseException)
            {
                // The other one still holds the port or the state file, or a third was quicker.
            }
        }
    }

    private static async Task<bool> AnswersAsync(Uri address, CancellationToken canceller)
    {
        using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false }) { BaseAddress = address, Timeout = TimeSpan.FromSeconds(10) };
        try
        {
            var servers = await http.GetFromJsonAsync<Dictionary<string, ServerResponse>>(Routes.Status, WireJson.Options, canceller);
            return servers?.ContainsKey("default") == true;
        }
        catch (Exception e) when (e is HttpRequestException or JsonException or TaskCanceledException && !canceller.IsCancellationRequested)
        {
            return false;
        }
    }
}
