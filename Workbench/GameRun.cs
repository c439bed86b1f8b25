using System;
using System.Collections.Generic;
using System.IO;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Nimbrel.Authentication.Providers;
using Engine;
using GameServer.Features.Rewards;
using PlexoraSpace;
using Tarnwick.Core;
using Tarnwick.Server.Transport;

namespace Workbench;

/// <summary>
/// Everything that one test or one gallery entry runs in: a fresh engine with the game's content, a simulated clock, a server
/// that isn't started yet, and a temporary folder for what both store. There is one run at a time.
/// </summary>
public sealed class GameRun : IDisposable
{
    private static GameRun? _current;

    private readonly string _folder = Directory.CreateTempSubdirectory("tarnwick").FullName;
    private readonly string _dataFolder;
    private readonly List<LogLine> _errors = [];
    private SynchronizationContext? _gameThread;

    /// <param name="dataFolder">Where the game keeps its preferences, for a test that wants to look at the files.</param>
    public GameRun(string? dataFolder = null)
    {
        // A test whose constructor fails is never disposed.
        _current?.Dispose();
        _current = this;
        _dataFolder = dataFolder ?? Path.Combine(_folder, "Game");
        Server = new TestServer(Path.Combine(_folder, "Server"), Clock);
        Rng.Seed(1);
        Dice.Source = new Random(1);
        Content.KeepFiles = true;
        // Otherwise the start would take more frames on a busy machine, and whatever chance decides would come out differently.
        Content.SharePerFrame = TimeSpan.MaxValue;
        WallClock.Source = Clock;
        GameStart.PlatformAccounts = PlatformAccounts;
        Connections.Interceptor = Relay.Intercept;
        // A pressed link opens no browser.
        App.AddressOpener = static _ => { };
        Log.OnLine += Note;
        // A run that had errors but no services has left its reports to the next one that has some.
        PlexoraDebug.Reset();
        Window.Resize(1280, 720);
        BeginEngine();
    }

    public static GameRun Current => _current ?? throw new InvalidOperationException("There is no GameRun. A test gets one by deriving from GameTest.");

    public SimulatedClock Clock { get; } = new();
    public Relay Relay { get; } = new();
    public TestPlatformAccounts PlatformAccounts { get; } = new();
    public TestServer Server { get; }

    internal static IReadOnlyList<LogLine> ErrorsSoFar => _current?._errors ?? [];

    /// <summary>Returns the errors that were logged so far, and forgets them.</summary>
    public List<LogLine> TakeErrors()
    {
        var errors = new List<LogLine>(_errors);
        _errors.Clear();
        return errors;
    }

    /// <summary>Ends the program and begins it again, with what it has stored. No scene is loaded afterwards.</summary>
    public void RestartEngine()
    {
        EndEngine();
        BeginEngine();
    }

    public void Dispose()
    {
        if (_current != this) return;
        _current = null;
        // The game ends first, or its last calls to the stopped server would be logged as errors.
        EndEngine();
        Log.OnLine -= Note;
        Task.Run(Server.Stop).Wait();
        Connections.Interceptor = null;
        WallClock.Source = TimeProvider.System;
        GameStart.PlatformAccounts = new NoPlatformAccounts();
        Content.KeepFiles = false;
        Dice.Source = Random.Shared;
        Directory.Delete(_folder, true);
    }

    /// <summary>A test runner installs its own context before each test method. Awaits in the game must not capture that one.</summary>
    internal static void ClaimThread()
    {
        if (_current is not null && MainThread.IsCurrent) SynchronizationContext.SetSynchronizationContext(_current._gameThread);
    }

    private void BeginEngine()
    {
        App.Begin(_dataFolder);
        _gameThread = SynchronizationContext.Current;
        GameStart.Prepare();
        Driver.ForgetLastPress();
        FrameLoop.Add(FramePhase.Window, () => Clock.Advance(TimeSpan.FromSeconds(Time.RealDelta)));
    }

    private static void EndEngine()
    {
        App.End();
        Window.Close();
    }

    private void Note(LogLine line)
    {
        if (line.Kind is LogKind.Error or LogKind.Exception) _errors.Add(line);
    }
}
