/*
 * Tracks the bars it has handed out in a set, which decides whether a bar may still go back to the
 * pool. Completion, cancellation and level loading all end in Return.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Corvane.PoolManagement;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Levels;

namespace Tarnwick.UIManagement.Components.ProgressBar;

/// <summary>Spawns timed bars in the world. Each returns to the pool when it ends, or when a level starts loading.</summary>
public sealed class ProgressBarFactory(Container container, AssetManager assetManager, PoolManager poolManager, LevelManager levelManager)
    : IInitialize, IDisposable
{
    private readonly HashSet<TimedProgressBar> _shown = [];

    public void Initialize() => levelManager.OnLoad += ReturnAll;

    public void Dispose()
    {
        levelManager.OnLoad -= ReturnAll;
        _shown.Clear();
        poolManager.Dispose(assetManager.References.TimedProgressBar.Object);
    }

    public TimedProgressBar CreateTimed(Vector3 position)
    {
        // Spawned inactive, so that injection, handlers and position are in place before the bar
        // is enabled.
        var bar = poolManager.Spawn(assetManager.References.TimedProgressBar, enable: false);
        container.InjectOnce(bar.Object);
        _shown.Add(bar);
        // Subscribed on every spawn, because the bar drops its handlers when a use ends.
        bar.OnCompleted += Return;
        bar.OnCanceled += Return;
        bar.Transform.Position = position;
        bar.Object.SetActive(true);
        return bar;
    }

    public void Return(TimedProgressBar progressBar)
    {
        // Only the first call for a bar gets through. Disabling a bar raises OnCanceled, which may
        // lead here again.
        if (_shown.Remove(progressBar)) poolManager.Return(assetManager.References.TimedProgressBar, progressBar);
    }

    private void ReturnAll(LoadLevelEventArgs _)
    {
        // Return removes from the set, so the loop needs a copy.
        foreach (var bar in _shown.ToArray()) Return(bar);
    }
}
