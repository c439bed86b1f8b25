/*
 * Ties a Countdown to a label and a fill image. Enabling and the Timer setter both lead to
 * Activate, which drops the old ticking and starts again for the current timer. The nested Refresh
 * then writes the time, sets the fill and tells listeners how many seconds are left.
 */
using System;
using Corvane.Tickwell;
using Engine;
using Tarnwick.Core;
using Tarnwick.UIManagement.Components;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups.CityLevelObjective;

/// <summary>A bar that drains with the time of a run.</summary>
public sealed class CityLevelObjectiveProgressBar : CanvasComponent
{
    private Countdown _countdown = null!;
    private Supervisor _supervisor = null!;

    /// <summary>Raised ten times a second with the seconds that are left.</summary>
    public event Action<float>? OnRefresh;

    [Authored(Required = true)] public SlicedFilledImage FillImage { get; private set; } = null!;
    [Authored(Required = true)] public Label Title { get; private set; } = null!;

    /// <summary>Setting null stops the bar and leaves its look as it is.</summary>
    public Timer? Timer
    {
        get;
        set
        {
            field = value;
            // On an inactive bar the value is only stored. Enabling hands Activate to the
            // countdown, which picks it up.
            if (ActiveAndEnabled) Activate();
        }
    }

    public void Construct(ISatellite satellite, ITicker ticker, Supervisor supervisor, GameManager gameManager) =>
        (_countdown, _supervisor) = (new Countdown(this, supervisor, satellite, ticker, gameManager), supervisor);

    protected override void Enabling() => _countdown.Start(Activate);

    protected override void Disabling() => _countdown.Stop();

    private void Activate()
    {
        // Stopping comes first, so that an old timer doesn't tick on beside a new one and a null
        // timer ends all refreshes.
        _countdown.StopTicking();
        if (Timer is not { } timer) return;
        if (!_countdown.Connected)
        {
            Title.Text = "No internet";
            return;
        }
        _countdown.StartTicking(timer, Refresh, Refresh);
        Refresh();

        void Refresh()
        {
            if (Timer is null) return;
            _countdown.Write(Title, timer, "", null);
            // Progress counts up while the bar drains: a progress of 0.25 fills 0.75 of it.
            FillImage.FillAmount = 1 - _countdown.GetProgress(timer);
            OnRefresh.TryInvoke((float)_supervisor.GetRemainingDuration(timer).TotalSeconds);
        }
    }
}
