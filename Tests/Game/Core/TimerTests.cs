/*
 * Tests the client's time and countdowns without a server: the network is a switch, and Answer
 * feeds server replies straight into the TimerSystem. The Satellite draws its time from that
 * system, and the Supervisor completes timers only once the Satellite is available. The
 * constructor wires them together and notes their events in _told, whose order the first test
 * checks. The other tests compare the server's list with the countdowns made from it and check how
 * lengths of time are written.
 */
using System;
using System.Collections.Generic;
using Corvane.Tickwell.Timers;
using Engine;
using Tarnwick.Core;
using Tarnwick.Core.Server;
using Tarnwick.Core.Timers;
using Tarnwick.Server.Backend.Network;
using Tarnwick.Server.Timers;
using Tarnwick.Server.Timers.Payloads;
using Tarnwick.Server.Timers.Payloads.Responses;
using Supervisor = Tarnwick.Core.Supervisor;

namespace Tarnwick.Tests.Core;

/// <summary>Trusted time, countdowns, and their likeness to the server's timers.</summary>
public sealed class TimerTests : GameTest
{
    private readonly ForceNetworkProbe _network = new(online: true);
    private readonly TimerSystem _system = new(new TimerUpdateWatcher([]), new PlexoraLogger(), null!);
    private readonly Satellite _satellite;
    private readonly Supervisor _supervisor;
    private readonly List<string> _told = [];

    public TimerTests()
    {
        var processes = new SceneObject("Processes").Add<ProcessManager>();
        _satellite = new Satellite(new NetworkMonitor([_network]), processes, new ServerTimeProvider(_system));
        // The handlers are attached before a test calls Initialize, so the very first events are
        // noted too.
        _satellite.OnConnected += () => _told.Add("connected");
        _satellite.OnDisconnected += () => _told.Add("disconnected");
        _satellite.OnAvailable += () => _told.Add("available");
        _satellite.OnUnavailable += () => _told.Add("unavailable");
        _supervisor = new SceneObject("Timers").Add<Supervisor>();
        _supervisor.Construct(_satellite, processes);
    }

    [Fact]
    public void TimersCompleteInOrderAndOnlyWhileTheTimeCanBeTrusted()
    {
        foreach (var name in (string[])["first", "second"])
        {
            // Both timers ran out a second ago, so nothing but the missing time holds them back.
            var timer = new Timer(new TimerId(name), Now(-10), Now(-1));
            timer.OnCompleted += () => _told.Add(name);
            // Throws after the name was noted. It must cost one logged error and not keep "second"
            // from completing.
            if (name == "first") timer.OnCompleted += () => throw new InvalidOperationException("a faulty handler");
            _supervisor.Add(timer);
        }
        var later = _supervisor.Create(null, 3600);
        RealSeconds(1);
        // A second of frames has passed, but the Satellite isn't initialized, so nothing may
        // complete.
        Assert.Empty(_told);

        _satellite.Initialize();
        RealSeconds(0.5f);
        Assert.Equal(["available", "connected", "first", "second"], _told);
        Assert.False(later.Completed);
        Assert.Single(TakeErrors());

        _told.Clear();
        _network.Online = false;
        RealSeconds(2);
        _network.Online = true;
        RealSeconds(2);
        // Time becomes available before the connection is announced, so whoever hears "connected"
        // can use it. "first" and "second" are absent because a timer completes once.
        Assert.Equal(["disconnected", "unavailable", "available", "connected"], _told);
    }

    [Fact]
    public void EveryServerTimerGetsOneCountdown()
    {
        var start = new DateTimeOffset(2030, 1, 1, 0, 0, 0, TimeSpan.Zero);
        // Answered before the repository exists, so Initialize must pick up timers that are
        // already known. Both run for 60 seconds, and the client's countdown ends at 62.
        Answer(Payload("upgrade", start, 60), Payload("done", start, 60, completed: true));
        var repository = new TimerRepository(_system, _supervisor);
        repository.Initialize();
        // The server must agree when the client says that time is up.
        Assert.Equal(start.UtcDateTime.AddSeconds(62), _supervisor.Get(new TimerId("upgrade"))!.CompleteAt);
        Assert.True(repository.Skippable("upgrade"));
        Assert.False(repository.Skippable("done"));

        // The new length of 900 doesn't touch the countdown that exists, which stays at 62. Only
        // "craft" is added, making three with "done".
        Answer(Payload("upgrade", start, 900), Payload("craft", start, 5));
        Assert.Equal(3, _supervisor.Timers.Count);
        Assert.Equal(start.UtcDateTime.AddSeconds(62), _supervisor.Get(new TimerId("upgrade"))!.CompleteAt);

        // With the countdowns gone, Get must make one anew from the server's timer. An unknown id
        // gives null and makes none, which leaves a single one.
        _supervisor.DisposeAll();
        Assert.Equal(start.UtcDateTime.AddSeconds(5), repository.Get(new TimerId("craft"))!.CompleteAt);
        Assert.Null(repository.Get(new TimerId("nothing")));
        Assert.Single(_supervisor.Timers);
    }

    /// <summary>
    /// Two units at most, and one that is zero is left out: 3659 is 1 h 0 min 59 s and gives "1h",
    /// without the seconds. Hours don't turn into days, as 180060 shows, and a negative length
    /// gives no text.
    /// </summary>
    [Theory]
    [InlineData(-5, "")]
    [InlineData(59, "59sec")]
    [InlineData(60, "1min")]
    [InlineData(3599, "59min 59sec")]
    [InlineData(3659, "1h")]
    [InlineData(180060, "50h 1min")]
    public void LengthsOfTimeAreShort(int seconds, string text) => Assert.Equal(text, TimeParser.ParseTime(seconds));

    private static DateTime Now(double seconds) => WallClock.UtcNow.AddSeconds(seconds);

    /// <summary>
    /// Runs frames of 0.05 seconds, 20 to the second: 0.5 becomes 10 frames.
    /// </summary>
    private static void RealSeconds(float seconds) => Frames((int)(seconds * 20), 0.05f);

    /// <summary>
    /// A CompletedAt of 0 stands for a timer that is still open.
    /// </summary>
    private static TimerPayload Payload(string id, DateTimeOffset start, int seconds, bool completed = false)
    {
        var from = start.ToUnixTimeSeconds();
        return new TimerPayload { Id = id, System = "Test", StartedAt = from, CompleteAt = from + seconds, CompletedAt = completed ? from + seconds : 0 };
    }

    private void Answer(params TimerPayload[] timers)
    {
        // Keyed by id as in a server's reply; the same id twice would throw here.
        var listed = new Dictionary<string, TimerPayload>();
        foreach (var timer in timers) listed.Add(timer.Id, timer);
        _system.Update(new UpdateTimerResponse { Timers = listed, CurrentTime = 1 });
    }
}
