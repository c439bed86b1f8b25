/*
 * Checks timers that follow a settable clock, and a ticker that follows the frames. The
 * constructor puts a routine manager and the supervisor on one scene object and hands the fake
 * clock to the supervisor. Tests move that clock with Pass, which then runs frames so that the
 * supervisor can notice. Errors thrown by handlers are collected with TakeErrors and counted.
 */
using System;
using System.Collections.Generic;
using Corvane.Tickwell;
using Corvane.Tickwell.Timers;
using Engine;
using Engine.Tests;

namespace Packages.Tests.Tickwell;

public class SupervisorTests : EngineTest
{
    /// <summary>
    /// Stands still unless a test sets Time. Setting Available raises the matching event even if
    /// the value stays the same, and stores the value first, so that handlers read the new one.
    /// </summary>
    private sealed class Clock : ISatellite
    {
        private bool _available = true;

        public DateTime Time { get; set; } = new(2030, 1, 1);
        public bool Connected => true;

        public bool Available
        {
            get => _available;
            set
            {
                _available = value;
                (value ? OnAvailable : OnUnavailable)?.Invoke();
            }
        }

        public event Action? OnAvailable;
        public event Action? OnUnavailable;
        public event Action? OnConnected { add { } remove { } }
        public event Action? OnDisconnected { add { } remove { } }
    }

    private readonly Clock _clock = new();
    private readonly Supervisor _supervisor;
    private readonly RoutineManager _routines;

    public SupervisorTests()
    {
        var item = new SceneObject("Clock");
        _routines = item.Add<RoutineManager>();
        _supervisor = item.Add<Supervisor>();
        _supervisor.Construct(_clock, _routines);
        Frames(1);
    }

    /// <summary>
    /// The clock has to move before the frames run, since due timers are noticed during frames.
    /// Pass(0) gives only the frames.
    /// </summary>
    private void Pass(int seconds)
    {
        _clock.Time = _clock.Time.AddSeconds(seconds);
        Frames(2, 0.2f);
    }

    [Fact]
    public void CompletesDueTimersWhileTheTimeIsKnown()
    {
        var (first, second) = (_supervisor.Create(new TimerId("a"), 10), _supervisor.Create(null, 20));
        first.OnCompleted += () => throw new InvalidOperationException("a handler of others");
        Pass(5);
        Assert.Equal((0.5f, 5), (_supervisor.GetProgress(first), _supervisor.GetRemainingDuration(first).TotalSeconds));

        // The clock reaches the full 10 seconds while unavailable, yet the timer completes only in
        // the frames after the time is known again.
        _clock.Available = false;
        Pass(5);
        Assert.False(first.Completed);
        _clock.Available = true;
        Pass(0);
        Assert.True(first.Completed);
        Assert.Equal("a handler of others", Assert.Single(TakeErrors()).Message.Split(": ")[1]);

        // The clock stands 10 seconds after the start and the timer needs 20, so skipping 10 makes
        // it due without moving the clock.
        _supervisor.Skip(second, TimeSpan.FromSeconds(10));
        Pass(0);
        Assert.True(second.Completed);
        Assert.Same(first, _supervisor.Get(new TimerId("a")));

        _supervisor.DisposeAll();
        Pass(0);
        Assert.False(_routines.Exists("Supervisor/Watcher"));
    }

    [Fact]
    public void APatchedTimerRunsAgain()
    {
        var completions = 0;
        var timer = _supervisor.Create(null, 1);
        timer.OnCompleted += () => completions++;
        Pass(1);
        timer.Patch(timer.StartedAt, timer.CompletedAt);
        Assert.True(timer.Completed);
        // An end in the future reopens a completed timer. It completes again, but the handler is
        // called once in all.
        timer.Patch(timer.StartedAt, _clock.Time.AddSeconds(3));
        Assert.False(timer.Completed);
        Pass(3);
        Assert.True(timer.Completed);
        Assert.Equal(1, completions);
    }

    [Fact]
    public void TicksInRealTimeUntilDisabled()
    {
        var ticks = new List<string>();
        var item = new SceneObject("Ticker");
        item.SetActive(false);
        var ticker = item.Add<Ticker>();
        ticker.Construct(_routines);
        ticker.OnHalfTick += () => ticks.Add("half");
        ticker.OnHalfTick += () => throw new InvalidOperationException();
        ticker.OnFullTick += () => ticks.Add("full");
        item.SetActive(true);
        // With the scale at zero only real time passes. Eleven frames make about 1.1 seconds: half
        // ticks at 0.5 and 1, a full tick at 1. The throwing handler causes two errors and stops
        // neither later ticks nor the full one.
        Time.Scale = 0;
        Frames(11, 0.1001f);
        Assert.Equal(["half", "half", "full"], ticks);
        Assert.Equal(2, TakeErrors().Count);
        item.SetActive(false);
        Frames(11, 0.1f);
        Assert.Equal(3, ticks.Count);
    }
}
