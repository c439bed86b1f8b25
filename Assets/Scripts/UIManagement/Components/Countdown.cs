using System;
using Corvane.Tickwell;
using Corvane.Utility;
using Engine;
using Tarnwick.Core;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.UIManagement.Components;

/// <summary>Tells a timer bar or a timer label when to redraw: ten times a second while the game is online and has the focus.</summary>
internal sealed class Countdown(Component owner, Supervisor supervisor, ISatellite satellite, ITicker ticker, GameManager gameManager)
{
    public const string DefaultFormat = @"hh\:mm\:ss";

    private readonly Subscriptions _world = new(owner);
    private readonly Subscriptions _ticks = new(owner);
    private Timer? _timer;
    private long _shownSeconds;

    public bool Connected => satellite.Connected;

    /// <summary>Calls <paramref name="restart"/> now, and whenever the focus returns or the connection changes.</summary>
    public void Start(Action restart)
    {
        Stop();
        _world.Add(() => gameManager.OnFocus += restart, () => gameManager.OnFocus -= restart);
        _world.Add(() => gameManager.OnUnfocus += StopTicking, () => gameManager.OnUnfocus -= StopTicking);
        _world.Add(() => satellite.OnConnected += restart, () => satellite.OnConnected -= restart);
        _world.Add(() => satellite.OnDisconnected += restart, () => satellite.OnDisconnected -= restart);
        restart();
    }

    public void Stop()
    {
        _world.Clear();
        StopTicking();
    }

    public void StartTicking(Timer timer, Action tick, Action complete)
    {
        StopTicking();
        _timer = timer;
        _ticks.Add(() => ticker.OnPointTick += tick, () => ticker.OnPointTick -= tick);
        _ticks.Add(() => timer.OnCompleted += Complete, () => timer.OnCompleted -= Complete);

        void Complete()
        {
            // Somebody else who heard of the end first may have stopped this and written a text of his own.
            if (_timer != timer) return;
            StopTicking();
            complete();
        }
    }

    public void StopTicking()
    {
        _ticks.Clear();
        (_timer, _shownSeconds) = (null, -1);
    }

    public float GetProgress(Timer timer) => supervisor.GetProgress(timer);

    /// <summary>Writes the time that is left. It builds a new string only when the second has changed.</summary>
    public void Write(Label? label, Timer timer, string prefix, string? format, string postfix = "")
    {
        var left = Remaining(timer);
        if ((long)left.TotalSeconds == _shownSeconds) return;
        _shownSeconds = (long)left.TotalSeconds;
        label?.Text = prefix + left.ToTimer(0, string.IsNullOrEmpty(format) ? null : format) + postfix;
    }

    /// <summary>Spreads the margin over the whole time, so that a job of 10 s counts from 10 to 0.</summary>
    private TimeSpan Remaining(Timer timer)
    {
        var (left, whole) = (supervisor.GetRemainingDuration(timer), timer.CompleteAt - timer.StartedAt);
        if (timer.Margin == TimeSpan.Zero || whole <= timer.Margin) return left;
        // The game's clock may lag behind the server's.
        if (left > whole) left = whole;
        return left * ((whole - timer.Margin) / whole);
    }
}
