/*
 * Runs a server for the tests of a class and records what it logs. As a class fixture it is
 * started by xUnit before the first test and stopped after the last, so these tests share its
 * state, clock and log.
 */
using System;
using System.Collections.Concurrent;
using System.IO;
using System.Threading.Tasks;
using Microsoft.Extensions.Logging;

namespace GameServer.Tests;

/// <summary>A real server on a free port with a state folder of its own.</summary>
public class TestServer : IAsyncLifetime
{
    private LocalServer? _server;

    public LocalServer Server => _server!;
    /// <summary>
    /// Created once per fixture and not per start, so the state is still there after RestartAsync.
    /// </summary>
    public string Folder { get; } = Directory.CreateTempSubdirectory("gameserver-").FullName;

    /// <summary>Every line that the server has logged.</summary>
    public ConcurrentQueue<string> Log { get; } = new();

    /// <summary>
    /// Read at each start, so a derived class picks the mode by overriding it.
    /// </summary>
    protected virtual bool Developer => false;

    public async Task InitializeAsync() => _server = await LocalServer.StartAsync(new ServerSettings
    {
        Port = 0,
        Developer = Developer,
        StateFolder = Folder,
        Logging = Record,
    });

    public void Record(ILoggingBuilder log) => log.AddProvider(new Recorder(Log));

    public async Task RestartAsync()
    {
        // The old server has to let go of the folder before a new one can open it. The port is
        // chosen anew, so clients from before need the new address.
        await Server.DisposeAsync();
        await InitializeAsync();
    }

    /// <summary>A new guest, signed in.</summary>
    public Task<TestClient> GuestAsync() => TestClient.SignInAsync(Server.Address, $"device-{Guid.NewGuid()}");

    public async Task DisposeAsync()
    {
        // Stops the server first, since it still uses the files in the folder.
        await Server.DisposeAsync();
        Directory.Delete(Folder, true);
    }

    private sealed class Recorder(ConcurrentQueue<string> lines) : ILoggerProvider, ILogger
    {
        /// <summary>
        /// One recorder serves all categories. Lines can come from several threads at once, hence
        /// the concurrent queue.
        /// </summary>
        public ILogger CreateLogger(string category) => this;
        public IDisposable? BeginScope<TState>(TState state) where TState : notnull => null;
        public bool IsEnabled(LogLevel level) => true;
        public void Log<TState>(LogLevel level, EventId id, TState state, Exception? exception, Func<TState, Exception?, string> format) =>
            lines.Enqueue($"{level}: {format(state, exception)} {exception}");
        public void Dispose() { }
    }
}

public sealed class DeveloperServer : TestServer
{
    protected override bool Developer => true;
}
