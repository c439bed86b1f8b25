using System;
using System.Threading.Tasks;
using Engine;
using GameServer;
using Microsoft.Extensions.Logging;

namespace Workbench;

/// <summary>A real server with its own state folder. After a stop it starts again at the same address.</summary>
public sealed class TestServer(string folder, TimeProvider clock)
{
    private LocalServer? _server;

    public Uri Address { get; private set; } = new("http://127.0.0.1:0");

    /// <summary>What new accounts start as after the next start. With a saved game the server runs in developer mode.</summary>
    public string SavedGame { get; set; } = "";

    /// <summary>Whether new accounts start with all lessons and cutscenes behind them.</summary>
    public bool SkipLessons { get; set; } = true;

    public ServerSettings Settings => ServerSettings.Load() with
    {
        Port = Address.Port,
        StateFolder = folder,
        Time = clock,
        Logging = log => log.AddProvider(new ServerErrors()),
        SavedGame = SavedGame,
        Developer = SavedGame != "",
        SkipLessons = SkipLessons,
    };

    public bool IsRunning => _server is not null;

    public LocalServer Running => _server ?? throw new InvalidOperationException("The server is stopped");

    public async Task Start()
    {
        _server = await BackgroundWork.Track(LocalServer.StartAsync(Settings));
        Address = _server.Address;
    }

    public async Task Stop()
    {
        if (_server is not null) await BackgroundWork.Track(_server.DisposeAsync().AsTask());
        _server = null;
    }
}
