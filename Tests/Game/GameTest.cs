using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

[assembly: CollectionBehavior(DisableTestParallelization = true)]
[assembly: TestCaseOrderer("Tarnwick.Tests.Shard", "Game.Tests")]

namespace Tarnwick.Tests;

/// <summary>
/// A fresh engine with the game's content and simulated time. <see cref="Play"/> starts the whole game in it.
/// An error that is logged and not taken fails the test.
/// </summary>
public abstract class GameTest(string? dataFolder = null) : IDisposable
{
    protected GameRun GameRun { get; } = new(dataFolder);

    protected TestServer Server => GameRun.Server;

    protected Relay Relay => GameRun.Relay;

    /// <summary>Returns the errors that were logged so far, and forgets them.</summary>
    protected List<LogLine> TakeErrors() => GameRun.TakeErrors();

    public virtual void Dispose()
    {
        GameRun.Dispose();
        var errors = TakeErrors();
        Assert.True(errors.Count == 0, string.Join("\n", errors.DistinctBy(error => error.Message).Select(error => $"{error.Message}\n{error.Stack}")));
        GC.SuppressFinalize(this);
    }
}
