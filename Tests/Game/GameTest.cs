using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Core;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Tarnwick.Tests;

/// <summary>The game without a window, with its real content. Errors that nobody expected fail the test.</summary>
public abstract class GameTest : IDisposable
{
    private readonly List<LogLine> _errors = [];

    /// <summary>Without a data folder nothing is stored.</summary>
    protected GameTest(string? dataFolder = null)
    {
        App.Begin(dataFolder);
        GameStart.Prepare();
        Log.OnLine += Note;
    }

    /// <summary>Gives the errors logged so far and forgets them.</summary>
    protected List<LogLine> TakeErrors()
    {
        var errors = new List<LogLine>(_errors);
        _errors.Clear();
        return errors;
    }

    protected static void Frames(int count, float seconds = 1 / 60f)
    {
        for (var i = 0; i < count; i++) FrameLoop.Step(seconds);
    }

    /// <summary>Runs frames until it holds. Gives up after a minute of the game's and of the clock's: a server takes real time.</summary>
    protected static void RunUntil(Func<bool> condition, string what, float seconds = 1 / 60f)
    {
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < 3600 || Stopwatch.GetElapsedTime(start).TotalMinutes < 1; i++)
        {
            if (condition()) return;
            FrameLoop.Step(seconds);
            System.Threading.Thread.Sleep(1);
        }
        Assert.Fail($"still waiting for {what}");
    }

    protected static T Wait<T>(Task<T> task, string what = "the server")
    {
        RunUntil(() => task.IsCompleted, what);
        return task.GetAwaiter().GetResult();
    }

    protected static void Wait(Task task, string what = "the server")
    {
        RunUntil(() => task.IsCompleted, what);
        task.GetAwaiter().GetResult();
    }

    public virtual void Dispose()
    {
        Log.OnLine -= Note;
        App.End();
        Assert.True(_errors.Count == 0, string.Join("\n", _errors));
        GC.SuppressFinalize(this);
    }

    private void Note(LogLine line)
    {
        if (line.Kind is LogKind.Error or LogKind.Exception) _errors.Add(line);
    }
}
