using System;
using System.IO;
using System.Threading.Tasks;
using GameServer;

namespace Tarnwick.Tests.Server;

/// <summary>A real server with a state folder of its own. Stopped and started again it is at the same address.</summary>
public sealed class TestServer : IAsyncDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("server").FullName;
    private LocalServer? _server;

    public Uri Address { get; private set; } = new("http://127.0.0.1:0");

    public ServerSettings Settings => ServerSettings.Load() with { Port = Address.Port, StateFolder = _folder };

    public LocalServer Running => _server ?? throw new InvalidOperationException("The server is stopped");

    public async Task Start()
    {
        _server = await LocalServer.StartAsync(Settings);
        Address = _server.Address;
    }

    public async Task Stop()
    {
        if (_server is not null) await _server.DisposeAsync();
        _server = null;
    }

    /// <summary>Off the game thread, whose frames may have ended.</summary>
    public ValueTask DisposeAsync() => new(Task.Run(async () =>
    {
        await Stop();
        Directory.Delete(_folder, true);
    }));
}
