using System;
using System.IO;
using System.Threading.Tasks;
using Engine;
using GameServer;
using Tarnwick.Core;

namespace Desktop;

/// <summary>The game in its window, with its server beside it. Whoever opens it runs its frames, on the same thread.</summary>
public sealed class DesktopGame : IDisposable
{
    private const string Title = "Tarnwick";

    private readonly Task<LocalServer> _server;

    /// <param name="ownFolder">For a game apart from the usual one, with a server of its own.</param>
    /// <param name="height">Of the window in pixels; else as tall as the display comfortably allows.</param>
    public DesktopGame(string? ownFolder = null, int? height = null)
    {
        var folder = Path.GetFullPath(ownFolder ?? UsualFolder);
        // The server gets ready and the content is read on other cores while the window opens.
        _server = Task.Run(() => LocalServer.StartAsync(ownFolder is null
            ? ServerSettings.Load()
            : ServerSettings.Load() with { Port = 0, StateFolder = Path.Combine(folder, "Server") }));
        App.Begin(Path.Combine(folder, "Game"));
        try
        {
            var prepared = Task.Run(GameStart.Prepare);
            Content.ReadAhead();
            Window.OpenPortrait(Title, height);
            prepared.Wait();
            GameStart.Run(_server.GetAwaiter().GetResult().Address);
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    private static string UsualFolder =>
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), Title);

    public void Dispose()
    {
        App.End();
        Window.Close();
        if (_server.IsCompletedSuccessfully) Task.Run(() => _server.Result.DisposeAsync().AsTask()).Wait();
    }
}
