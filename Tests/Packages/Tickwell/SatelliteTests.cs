/*
 * Tests a component that offers a trusted time only while there is a network and the clock has
 * been synchronised. The fake clock leaves each synchronisation open until the test answers it,
 * and a field switches the network on and off. The component notices network changes in a frame,
 * so tests run frames after each switch, and the events it raises are collected in order.
 */
using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using Corvane.Tickwell;
using Engine;
using Engine.Tests;

namespace Packages.Tests.Tickwell;

public sealed class SatelliteTests : EngineTest
{
    private sealed class Clock : IDateTimeProvider
    {
        public TaskCompletionSource Answer { get; private set; } = new();
        public DateTime Now { get; set; } = new(2030, 1, 1);

        /// <summary>
        /// Replaces the open answer on each call, so a test that wants to answer an earlier request
        /// has to keep it beforehand.
        /// </summary>
        public Task Sync() => (Answer = new TaskCompletionSource()).Task;
    }

    private readonly Clock _clock = new();
    private readonly Satellite _satellite = new SceneObject("Satellite").Add<Satellite>();
    private readonly List<string> _heard = [];
    private bool _network = true;

    public SatelliteTests()
    {
        _satellite.Construct(_clock);
        _satellite.Reachable = () => _network;
        _satellite.OnConnected += () => _heard.Add("connected");
        _satellite.OnDisconnected += () => _heard.Add("disconnected");
        _satellite.OnAvailable += () => _heard.Add("available");
        _satellite.OnUnavailable += () => _heard.Add("unavailable");
        // Lets the component see the network and send its first request before a test begins.
        Frames(1);
    }

    [Fact]
    public void TrustsTheTimeOnceItIsSynchronisedAndWhileThereIsANetwork()
    {
        Assert.Equal((true, false, default), (_satellite.Connected, _satellite.Available, _satellite.Time));
        Answer();
        Assert.Equal((true, _clock.Now), (_satellite.Available, _satellite.Time));

        _network = false;
        Frames(1);
        var known = _satellite.Time;
        _clock.Now = _clock.Now.AddDays(1);
        // Without a network the last known time stands still, even though the clock has moved on a
        // day.
        Assert.Equal((false, known), (_satellite.Available, _satellite.Time));
        Assert.Equal(["connected", "available", "disconnected", "unavailable"], _heard);
    }

    [Fact]
    public void AnAnswerFromBeforeTheNetworkWasLostCountsForNothing()
    {
        var old = _clock.Answer;
        _network = false;
        Frames(1);
        _network = true;
        Frames(1);
        // This answers the request from before the loss, which must not count for the one sent
        // after it.
        old.SetResult();
        Frames(2);
        Assert.False(_satellite.Available);
        Answer();
        Assert.True(_satellite.Available);
    }

    [Fact]
    public void AsksAnewWhenThePlayerComesBack()
    {
        Answer();
        App.SetFocus(false);
        var left = _clock.Now;
        _clock.Now = _clock.Now.AddHours(1);
        App.SetFocus(true);
        // Coming back makes the time untrusted again and holds it at the moment of leaving, not an
        // hour later.
        Assert.Equal((false, left), (_satellite.Available, _satellite.Time));
        _clock.Answer.SetException(new TimeoutException());
        Frames(2);
        Assert.False(_satellite.Available);
        // A failed request leaves the time unavailable; leaving and returning sends another.
        App.SetFocus(false);
        App.SetFocus(true);
        Answer();
        Assert.True(_satellite.Available);
    }

    /// <summary>
    /// Answers the latest request and gives the component two frames to take it in. It works once
    /// per request, since SetResult throws on a task that has already ended.
    /// </summary>
    private void Answer()
    {
        _clock.Answer.SetResult();
        Frames(2);
    }
}
