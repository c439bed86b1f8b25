using System;
using System.IO;
using System.Threading.Tasks;
using Engine;
using GameServer;
using Microsoft.Extensions.Logging;
using Tarnwick.Core;
using Tarnwick.Core.Registries;
using Tarnwick.Core.Server;

namespace Desktop;

/// <summary>The game in its window, with its server beside it. Whoever opens it runs its frames, on the same thread.</summary>
public sealed class DesktopGame : IDisposable
{
    internal const string Title = "Tarnwick";

    private readonly TaskCompletionSource<Uri> _address = new();
    private readonly TaskCompletionSource<string?> _device = new();
    private readonly Task<LocalServer> _server;
    private readonly GameFolder _folder;
    private readonly LogFile _log;

    /// <param name="ownFolder">For a game apart from the usual one.</param>
    /// <param name="height">Of the window in pixels; else as large as the display comfortably allows.</param>
    /// <param name="savedGame">What a new account starts as. It puts the server into developer mode.</param>
    public DesktopGame(string? ownFolder = null, int? height = null, string? savedGame = null)
    {
        _folder = new GameFolder(ownFolder ?? GameFolder.Usual);
        _log = new LogFile(_folder.Path);
        Log.OnLine += _log.Write;
        // The server gets ready and the content is read on other cores while the window opens.
        _server = Task.Run(() => LocalServer.StartAsync(new ServerSettings
        {
            Port = 0,
            StateFolder = Path.Combine(_folder.Path, "Server"),
            Logging = logging => logging.AddProvider(_log),
            SavedGame = savedGame ?? "",
            Developer = savedGame is not null,
            OnlyDevice = _device.Task,
        }, _address.SetResult));
        try
        {
            // Neither the engine's start nor the window touches content, so the records can be built meanwhile. They get a
            // thread of their own, since the server and the content keep all shared ones busy.
            var prepared = Task.Factory.StartNew(() =>
            {
                Content.ReadAhead();
                GameStart.Prepare();
                GameStart.BuildRecords();
            }, TaskCreationOptions.LongRunning);
            App.Begin(Path.Combine(_folder.Path, "Game"));
            // Whoever has reset his progress doesn't want his last town back.
            _device.SetResult(Preferences.Has(RegistryConstants.NEW_GUEST) ? null : DeviceId.Value);
            Window.OpenOnDesktop(Title, height);
            prepared.GetAwaiter().GetResult();
            Window.SetIcon(Content.Get<Sprite>("Sprites/Loading/AppIcon"));
            GameStart.Run(WaitForAddress());
            _server.ContinueWith(_ => MainThread.Post(App.Quit), TaskContinuationOptions.OnlyOnFaulted);
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    /// <summary>Runs frames until the player closes the window. A server that couldn't start ends the game too, with its failure.</summary>
    public void Run()
    {
        Window.Run();
        if (_server.IsFaulted) _server.GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        App.End();
        Window.Close();
        // One that is still starting would stay behind. It may wait for the device id, if the engine couldn't start.
        _device.TrySetCanceled();
        Task.WaitAny(_server);
        if (_server.IsCompletedSuccessfully) Task.Run(() => _server.Result.DisposeAsync().AsTask()).Wait();
        Log.OnLine -= _log.Write;
        _folder.Dispose();
    }

    /// <summary>The server tells it before it can answer.</summary>
    private Uri WaitForAddress() =>
        Task.WaitAny(_address.Task, _server) == 0 ? _address.Task.Result : _server.GetAwaiter().GetResult().Address;
}
