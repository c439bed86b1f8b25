/*
 * Keeps a session's timers in one list and completes the due ones from a single watcher process.
 * Add starts a timer and the watcher, which runs out when the list is empty and is killed on loss
 * of focus, on pause and on destruction. The time comes from the satellite, and the watcher
 * completes nothing while that is unavailable. Completing a timer doesn't take it off the list;
 * Dispose does.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using Corvane.ProcessManagement;
using Corvane.Tickwell;
using Corvane.Tickwell.Timers;
using Corvane.Utility;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Core;

/// <summary>
/// All countdowns of a session. Those that are due complete within a tenth of a second, while the window has focus and the
/// time can be trusted.
/// </summary>
public sealed class Supervisor : Component, ISupervisor
{
    private readonly ProcessHandle _watcherProcess = new("Supervisor/Watcher");
    private readonly WaitRealSeconds _watcherUpdateDelay = new(0.1f);
    private readonly List<Timer> _timers = [];
    private ISatellite _satellite = null!;
    private ProcessManager _processManager = null!;

    /// <summary>Not for timers that others made and added.</summary>
    public event Action<Timer>? OnCreated;

    public event Action<Timer>? OnDisposed;

    public IReadOnlyList<Timer> Timers => _timers;

    public void Construct(ISatellite satellite, ProcessManager processManager)
    {
        _satellite = satellite;
        _processManager = processManager;
    }

    /// <summary>
    /// Compares the text of the ids. Add doesn't check for duplicates, so the timer added first
    /// wins.
    /// </summary>
    public Timer? Get(TimerId id)
    {
        foreach (var timer in _timers)
            if (timer.Id.Value == id.Value) return timer;
        return null;
    }

    public bool TryGet(string id, [NotNullWhen(true)] out Timer? timer)
    {
        timer = Get(new TimerId(id));
        return timer is not null;
    }

    /// <summary>
    /// The duration is in seconds: 90 at 12:00:00 completes at 12:01:30. Without an id the timer
    /// gets a new GUID. OnCreated comes after Add, so handlers find the timer in the list.
    /// </summary>
    public Timer Create(TimerId? id, int duration)
    {
        var timer = new Timer(id ?? new TimerId(Guid.NewGuid().ToString()), _satellite.Time, _satellite.Time.AddSeconds(duration));
        Add(timer);
        OnCreated.TryInvoke(timer);
        return timer;
    }

    /// <summary>Keeps the timer's own start.</summary>
    public void Add(Timer timer)
    {
        _timers.Add(timer);
        timer.OnPatched += OnTimerPatched;
        timer.Start(timer.StartedAt);
        StartWatcher();
    }

    public void Skip(Timer timer, TimeSpan duration) => timer.Skip(duration);

    public void Complete(Timer timer) => timer.Complete(_satellite.Time);

    public void Dispose(Timer timer)
    {
        timer.OnPatched -= OnTimerPatched;
        _timers.Remove(timer);
        OnDisposed.TryInvoke(timer);
    }

    public void DisposeAll()
    {
        // Goes backwards because Dispose shortens the list, and checks again because handlers may
        // remove more. With 5 timers, if the handler for index 4 removes two others, 2 remain, so
        // 3 and 2 are skipped and 1 is next.
        for (var i = _timers.Count - 1; i >= 0; i--)
            if (i < _timers.Count) Dispose(_timers[i]);
    }

    public float GetProgress(Timer timer)
    {
        var time = _satellite.Time;
        if (time < timer.StartedAt) return 0;
        // Together with the check above, this keeps a timer of zero length from the division. A
        // timer of 40 seconds that began 10 seconds ago gives 0.25, and one completed early gives
        // 1.
        if (timer.Completed || time >= timer.CompleteAt) return 1;
        return (float)((time - timer.StartedAt).TotalSeconds / (timer.CompleteAt - timer.StartedAt).TotalSeconds);
    }

    public TimeSpan GetRemainingDuration(Timer timer)
    {
        var remaining = timer.CompleteAt - _satellite.Time;
        // An overdue timer has zero left, not a negative span.
        return remaining > TimeSpan.Zero ? remaining : TimeSpan.Zero;
    }

    protected override void FocusChanging(bool focused)
    {
        if (focused) StartWatcher();
        else StopWatcher();
    }

    protected override void PauseChanging(bool paused)
    {
        if (paused) StopWatcher();
        else StartWatcher();
    }

    protected override void Destroying() => StopWatcher();

    private void OnTimerPatched()
    {
        // With an empty list the watcher would only run out again.
        if (_timers.Count > 0) StartWatcher();
    }

    private void StartWatcher()
    {
        // One shared handle keeps this to a single watcher, so callers needn't know whether it
        // runs already.
        if (!_processManager.Running(_watcherProcess)) _processManager.Run(_watcherProcess, Watch());
    }

    private void StopWatcher() => _processManager.Kill(_watcherProcess);

    private IEnumerator Watch()
    {
        // Comes before the first pass, so that a timer added when already due isn't completed
        // within the Add that started the watch.
        yield return IEnumeratorExt.WaitForEndOfFrameDelay;
        while (_timers.Count > 0)
        {
            // Handlers may remove timers; one that is skipped so is met at the next pass.
            for (var i = 0; i < _timers.Count && _satellite.Available; i++) CompleteIfDue(_timers[i]);
            yield return _watcherUpdateDelay;
        }
    }

    private void CompleteIfDue(Timer timer)
    {
        // The start counts too: Add accepts timers made elsewhere, and one that hasn't begun is
        // not due, whatever its end.
        if (timer.Completed || timer.StartedAt > _satellite.Time || GetRemainingDuration(timer) > TimeSpan.Zero) return;
        try
        {
            Complete(timer);
        }
        catch (Exception failure)
        {
            // A faulty handler must not end the watch over all other timers.
            Log.Exception(failure, timer.Id.Value);
        }
    }
}
