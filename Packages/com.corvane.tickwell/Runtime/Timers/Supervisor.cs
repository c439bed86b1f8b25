/*
 * Keeps a list of timers and polls it with one routine, the watcher, about every 0.1 s. Adding or
 * patching a timer starts the watcher, as does the satellite when its time becomes available. Lost
 * time, lost focus, a pause or an empty list stops it. Construct has to run before Starting, which
 * subscribes to the satellite. Completed timers stay in the list until they are disposed.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using Corvane.Utility;
using Engine;

namespace Corvane.Tickwell.Timers;

/// <summary>Keeps countdowns and completes those that are due. The game uses <c>Tarnwick.Core.Supervisor</c> instead.</summary>
[YieldsShortName]
public sealed class Supervisor : Component, ISupervisor
{
    private const string WATCHER = "Supervisor/Watcher";

    private readonly WaitRealSeconds _watcherDelay = new(0.1f);
    private readonly List<Timer> _timers = [];
    private IRoutineManager _routineManager = null!;
    private ISatellite _satellite = null!;

    public IReadOnlyList<Timer> Timers => _timers;

    public event Action<Timer>? OnCreated;
    public event Action<Timer>? OnDisposed;

    public void Construct(ISatellite satellite, IRoutineManager routineManager, IEnumerable<Timer>? timers = null)
    {
        _satellite = satellite;
        _routineManager = routineManager;
        // These timers keep the start they came with, whereas Add starts a timer anew.
        _timers.AddRange(timers ?? []);
    }

    public Timer? Get(TimerId id) => _timers.Find(timer => timer.Id.Value == id.Value);

    /// <summary>
    /// A duration of 30 at 12:00:00 gives an end of 12:00:30. OnCreated follows Add, so its
    /// handlers already find the timer in the list.
    /// </summary>
    public Timer Create(TimerId? id, int duration)
    {
        var timer = new Timer(
            id ?? new TimerId(Guid.NewGuid().ToString()), _satellite.Time, _satellite.Time.AddSeconds(duration));
        Add(timer);
        OnCreated?.Invoke(timer);
        return timer;
    }

    /// <summary>
    /// Start overwrites StartedAt with the present time but leaves CompleteAt, so the remaining
    /// time doesn't change. OnCreated isn't raised here.
    /// </summary>
    public void Add(Timer timer)
    {
        _timers.Add(timer);
        timer.OnPatched += StartWatcher;
        timer.Start(_satellite.Time);
        StartWatcher();
    }

    public void Skip(Timer timer, TimeSpan duration) => timer.Skip(duration);

    public void Complete(Timer timer) => timer.Complete(_satellite.Time);

    public void Dispose(Timer timer)
    {
        timer.OnPatched -= StartWatcher;
        _timers.Remove(timer);
        OnDisposed?.Invoke(timer);
    }

    public void DisposeAll()
    {
        // A copy, since Dispose shortens the list and handlers may change it as well. The newest
        // timer goes first.
        var timers = _timers.ToArray();
        for (var i = timers.Length - 1; i >= 0; i--) Dispose(timers[i]);
    }

    public float GetProgress(Timer timer)
    {
        var time = _satellite.Time;
        if (time < timer.StartedAt) return 0;
        if (time >= timer.CompleteAt || timer.Completed) return 1;
        // Both checks above leave StartedAt <= time < CompleteAt, so the divisor is above zero.
        // Ten seconds into a timer of 40 this gives 0.25.
        return (float)((time - timer.StartedAt).TotalSeconds / (timer.CompleteAt - timer.StartedAt).TotalSeconds);
    }

    public TimeSpan GetRemainingDuration(Timer timer)
    {
        var remaining = timer.CompleteAt - _satellite.Time;
        return remaining > TimeSpan.Zero ? remaining : TimeSpan.Zero;
    }

    protected override void Starting()
    {
        if (_satellite.Available) StartWatcher();
        _satellite.OnAvailable += StartWatcher;
        _satellite.OnUnavailable += StopWatcher;
    }

    protected override void Destroying()
    {
        _satellite.OnAvailable -= StartWatcher;
        _satellite.OnUnavailable -= StopWatcher;
        StopWatcher();
    }

    /// <summary>
    /// Regained focus starts nothing here; the watcher returns with the next OnAvailable, added
    /// timer or patch.
    /// </summary>
    protected override void FocusChanging(bool focused)
    {
        if (!focused) StopWatcher();
    }

    protected override void PauseChanging(bool paused)
    {
        if (paused) StopWatcher();
    }

    private void StartWatcher()
    {
        // Run throws on a taken id, hence the check. Availability is left to the loop in Watch.
        if (_timers.Count > 0 && !_routineManager.Exists(WATCHER)) _routineManager.Run(WATCHER, Watch());
    }

    private void StopWatcher() => _routineManager.Kill(WATCHER);

    private IEnumerator Watch()
    {
        // The first step runs inside the call that adds a timer. Waiting lets the caller subscribe
        // to OnCompleted before a timer of zero length completes.
        yield return IEnumeratorExt.WaitForEndOfFrameDelay;
        while (_timers.Count > 0)
        {
            // Handlers may remove timers; one that is skipped so is met at the next pass.
            for (var i = 0; i < _timers.Count && _satellite.Available; i++)
            {
                var timer = _timers[i];
                // Complete sets CompletedAt before it raises the event, so a timer whose handler
                // throws isn't completed again at the next pass.
                if (timer.StartedAt <= _satellite.Time && !timer.Completed && GetRemainingDuration(timer) == TimeSpan.Zero)
                    Guard.Run(() => Complete(timer));
            }
            yield return _watcherDelay;
        }
        // A finished routine still holds its id, and StartWatcher would then never start another.
        StopWatcher();
    }
}
