using System;
using System.Collections.Generic;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Engine.Tests;

/// <summary>A fresh engine without a window for each test; errors that nobody expected fail the test.</summary>
public abstract class EngineTest : IDisposable
{
    private readonly List<LogLine> _errors = [];

    protected EngineTest()
    {
        App.Begin();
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

    public virtual void Dispose()
    {
        Log.OnLine -= Note;
        App.End();
        Window.Close();
        Assert.Empty(_errors);
        GC.SuppressFinalize(this);
    }

    private void Note(LogLine line)
    {
        if (line.Kind is LogKind.Error or LogKind.Exception) _errors.Add(line);
    }
}
