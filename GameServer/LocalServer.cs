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
using GameServer.Http;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.Extensions.DependencyInjection;
using Tarnwick.Core.Server.Responses;
using Tarnwick.Server.Core;
using Tarnwick.Server.Transport;

namespace GameServer;

/// <summary>The game server on this machine: one that this process runs, or one that was already there.</summary>
public sealed class LocalServer : IAsyncDisposable
{
    readonly WebApplication? _app;

    LocalServer(Uri address, Clock clock, WebApplication? app)
    {
        Address = address;
        Clock = clock;
        _app = app;
    }

    public Uri Address { get; }

    /// <summary>False when another process runs it.</summary>
    public bool IsOwn => _app != null;

    /// <summary>The server's time, when it is our own.</summary>
    public Clock Clock { get; }

    /// <summary>
    /// Returns when the server answers. When a game server already listens on the port, that one is used.
    /// The caller's thread is free meanwhile.
    /// </summary>
    public static Task<LocalServer> StartAsync(ServerSettings? settings = null, CancellationToken canceller = default) =>
        Task.Run(() => StartAsync(settings ?? ServerSettings.Load(), new Clock(), canceller), canceller);

    static async Task<LocalServer> StartAsync(ServerSettings settings, Clock clock, CancellationToken canceller)
    {
        var app = await ServerApplication.BuildAsync(settings, clock);
        try
        {
            await app.StartAsync(canceller);
            // Opens the state file, so that whoever starts the server hears of one that cannot be used, and not its first player.
            app.Services.GetRequiredService<Realms>().Find(Realms.Main);
            return new LocalServer(new Uri(app.Urls.First()), clock, app);
        }
        catch (IOException e) when (e.InnerException is AddressInUseException)
        {
            await app.DisposeAsync();
            var address = new Uri($"http://127.0.0.1:{settings.Port}");
            if (await AnswersAsync(address, canceller)) return new LocalServer(address, clock, null);
            throw new IOException($"Port {settings.Port} is taken by another program. Choose another one in server.json.", e);
        }
        catch
        {
            await app.DisposeAsync();
            throw;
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

    public async ValueTask DisposeAsync()
    {
        if (_app == null) return;
        await _app.StopAsync();
        await _app.DisposeAsync();
    }

    Realm Main => _app?.Services.GetRequiredService<Realms>().Find(Realms.Main) ?? throw new InvalidOperationException("Another process runs this server.");

    static async Task<bool> AnswersAsync(Uri address, CancellationToken canceller)
    {
        using var http = new HttpClient { BaseAddress = address, Timeout = TimeSpan.FromSeconds(3) };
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
