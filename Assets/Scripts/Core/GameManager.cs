using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Analytics;
using Tarnwick.Analytics.AnalyticsEventContexts;
using Tarnwick.Core.Loading;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Core;

/// <summary>
/// Starts the first level and owns the game's time. Whoever needs it to stand still opens a pause request under an id of
/// its own; it runs again when the last request is closed.
/// </summary>
public sealed class GameManager : Component
{
    private readonly HashSet<string> _pauseRequests = [];
    private IGameGate[] _gates = [];
    private IFirstLevel _firstLevel = null!;
    private IAnalytics _analytics = null!;

    public enum GameState
    {
        Loading = 0,
        Playing = 1,
        Paused = 2,
        Quitting = 3,
    }

    /// <summary>Once, when the first level runs. Whoever may come late asks <see cref="State"/> first.</summary>
    public event Action? OnLoaded;

    public event Action? OnPause;
    public event Action? OnResume;

    /// <summary>The window has the keyboard again.</summary>
    public event Action? OnFocus;

    public event Action? OnUnfocus;

    public GameState State { get; private set; }

    /// <summary>What the time scale returns to. Whoever wants another speed while the game is paused sets it here.</summary>
    public float PreviousTimeScale { get; set; }

    public void Construct(IGameGate[] gates, IFirstLevel firstLevel, IAnalytics analytics)
    {
        _gates = gates;
        _firstLevel = firstLevel;
        _analytics = analytics;
    }

    public void Pause(string requestId)
    {
        _pauseRequests.Add(requestId);
        if (State is GameState.Paused or GameState.Quitting) return;
        State = GameState.Paused;
        SetTimeScale(0);
        OnPause.TryInvoke();
    }

    /// <summary>Without an open request of that id nothing happens.</summary>
    public void Resume(string requestId)
    {
        if (!_pauseRequests.Remove(requestId) || _pauseRequests.Count > 0 || State != GameState.Paused) return;
        State = GameState.Playing;
        SetTimeScale(PreviousTimeScale);
        OnResume.TryInvoke();
    }

    /// <summary>For slow and fast motion while the game isn't paused.</summary>
    public void SetTimeScale(float timeScale)
    {
        PreviousTimeScale = Time.Scale;
        Time.Scale = timeScale;
    }

    protected override void Starting() => StartFirstLevel().Forget();

    protected override void FocusChanging(bool focused) => (focused ? OnFocus : OnUnfocus).TryInvoke();

    protected override void Quitting() => State = GameState.Quitting;

    private async Task StartFirstLevel()
    {
        foreach (var gate in _gates)
            if (!gate.Open) await Tasks.WaitUntil(() => gate.Open, Lifetime);
        _firstLevel.Load(OnLevelLoaded);
    }

    private void OnLevelLoaded()
    {
        if (_pauseRequests.Count > 0)
        {
            // Somebody paused while the level was loading: time runs once they are done.
            PreviousTimeScale = 1;
        }
        else
        {
            Time.Scale = 1;
            State = GameState.Playing;
        }
        _analytics.Send(new GameStartedAnalyticsEventContext());
        OnLoaded.TryInvoke();
    }
}
