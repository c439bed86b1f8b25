/*
 * Drives a countdown label through `_countdown`, which Construct must create before the component
 * is enabled. Enabling starts it with Activate as the callback, and setting Timer on an active
 * component runs Activate too. Activate swaps the timer and the notice by connection state, and
 * ticks only while connected.
 */
using Corvane.Tickwell;
using Corvane.Utility;
using Engine;
using Tarnwick.Core;

namespace Tarnwick.UIManagement.Components;

/// <summary>A label that counts a timer down. A notice takes its place while the game is offline.</summary>
public sealed class TimerUI : CanvasComponent
{
    private Countdown _countdown = null!;

    [Authored] private SceneObject? timerObject;
    [Authored] private SceneObject? noInternetObject;

    [Authored(Required = true)] public Label Title { get; set; } = null!;
    [Authored] public string TimerPrefix { get; set; } = "";
    [Authored] public string TimerPostfix { get; set; } = "";

    /// <summary>An empty format gives the compact form, such as "5m:09s".</summary>
    [Authored] public string TimerFormat { get; set; } = Countdown.DefaultFormat;

    public Timer? Timer
    {
        get;
        set
        {
            // While the component is inactive the timer is only stored, so no ticking begins that
            // Disabling has already had its chance to stop.
            field = value;
            if (ActiveAndEnabled) Activate();
        }
    }

    public void Construct(ISatellite satellite, ITicker ticker, Supervisor supervisor, GameManager gameManager) =>
        _countdown = new Countdown(this, supervisor, satellite, ticker, gameManager);

    protected override void Enabling() => _countdown.Start(Activate);

    protected override void Disabling() => _countdown.Stop();

    private void Activate()
    {
        // Stopping comes first, so that a replaced or null timer leaves no old tick writing to the
        // label.
        _countdown.StopTicking();
        if (Timer is not { } timer) return;
        timerObject?.TrySetActive(_countdown.Connected);
        noInternetObject?.TrySetActive(!_countdown.Connected);
        if (!_countdown.Connected) return;
        _countdown.StartTicking(timer, Refresh, Refresh);
        // Fills the label at once instead of leaving that to the first tick.
        Refresh();

        void Refresh() => _countdown.Write(Title, timer, TimerPrefix, TimerFormat, TimerPostfix);
    }
}
