/*
 * Tests a GameManager on its own, with the test class itself as its gate, first level and
 * analytics. The constructor runs three frames with the gate shut; StartPlay then opens it and
 * reports the level as loaded. Events and analytics go into one list, _told, so their order can be
 * checked as well.
 */
using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.Analytics;
using Tarnwick.Core;
using Tarnwick.Core.Loading;
using static Tarnwick.Core.GameManager;

namespace Tarnwick.Tests.Core;

public sealed class GameManagerTests : GameTest, IGameGate, IFirstLevel, IAnalytics
{
    private readonly List<string> _told = [];
    private readonly GameManager _game;
    private Action? _levelLoaded;

    public GameManagerTests()
    {
        _game = new SceneObject("Game").Add<GameManager>();
        _game.Construct([this], this, this);
        _game.OnLoaded += () => _told.Add("loaded");
        _game.OnPause += () => _told.Add("pause");
        _game.OnResume += () => _told.Add("resume");
        // Starts at 0, so that a scale of 1 later shows that the manager has set time running.
        Time.Scale = 0;
        Frames(3);
    }

    public bool Open { get; set; }

    /// <summary>
    /// Keeps the callback instead of calling it, so the test decides when the level is loaded.
    /// </summary>
    void IFirstLevel.Load(Action onLoaded) => _levelLoaded = onLoaded;

    void IAnalytics.Send(IAnalyticEventContext context) => _told.Add(context.EventName);

    [Fact]
    public void TheFirstLevelWaitsForEveryGate()
    {
        Assert.Null(_levelLoaded);
        StartPlay();
        Assert.Equal((GameState.Playing, 1f), (_game.State, Time.Scale));
        Assert.Equal(["GameStarted", "loaded"], _told);
    }

    [Fact]
    public void TimeRunsAgainWhenTheLastRequestIsClosed()
    {
        StartPlay();
        _game.SetTimeScale(2);
        _game.Pause("shop");
        // The same name twice is one request: a single Resume("shop") ends both, and only "letter"
        // still holds the game.
        _game.Pause("shop");
        _game.Pause("letter");
        _game.Resume("shop");
        Assert.Equal((GameState.Paused, 0f), (_game.State, Time.Scale));
        // A speed set during the pause replaces the earlier 2 and applies on resuming.
        _game.PreviousTimeScale = 0.5f;
        _game.Resume("letter");
        Assert.Equal((GameState.Playing, 0.5f), (_game.State, Time.Scale));
        // Nobody holds this one any more; it must not freeze the game.
        _game.Resume("letter");
        Assert.Equal((GameState.Playing, 0.5f), (_game.State, Time.Scale));
        // Three calls of Pause and three of Resume raise one event each, at the first request and
        // the last release.
        Assert.Equal(["GameStarted", "loaded", "pause", "resume"], _told);
    }

    [Fact]
    public void APauseDuringTheFirstLoadEndsWithARunningGame()
    {
        _game.Pause("settings");
        StartPlay();
        Assert.Equal((GameState.Paused, 0f), (_game.State, Time.Scale));
        _game.Resume("settings");
        Assert.Equal((GameState.Playing, 1f), (_game.State, Time.Scale));
    }

    /// <summary>
    /// The frames let the manager notice the open gate and call Load; before that there is no
    /// callback to run.
    /// </summary>
    private void StartPlay()
    {
        Open = true;
        Frames(2);
        _levelLoaded!();
    }
}
