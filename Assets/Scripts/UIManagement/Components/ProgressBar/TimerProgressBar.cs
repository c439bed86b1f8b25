using Corvane.Tickwell;
using Corvane.Utility;
using Engine;
using Tarnwick.Core;

namespace Tarnwick.UIManagement.Components.ProgressBar;

/// <summary>A bar that follows a countdown by the server's clock, with the time that is left as its title.</summary>
public sealed class TimerProgressBar : ProgressBar
{
    private const float TickSeconds = 0.1f;
    private Supervisor _supervisor = null!;
    private ITicker _ticker = null!;
    private Timer? _timer;
    private bool? _invert;

    [Authored] private string timerPrefix = "";
    [Authored] private bool reverseProgress;

    [Authored] public string TimerFormat { get; set; } = @"hh\:mm\:ss";

    public Timer? Timer
    {
        get => _timer;
        set
        {
            _timer = value;
            if (Object.ActiveInHierarchy) Refresh(instantly: true);
        }
    }

    /// <summary>The fill shows what is left, not what has passed.</summary>
    public bool Invert
    {
        get => _invert ?? reverseProgress;
        set => _invert = value;
    }

    public override float FillAnimationDuration => TickSeconds;

    public void Construct(Supervisor supervisor, ITicker ticker)
    {
        _supervisor = supervisor;
        _ticker = ticker;
    }

    protected override void Enabling()
    {
        base.Enabling();
        _ticker.OnPointTick += OnTick;
        Refresh(instantly: true);
    }

    protected override void Disabling()
    {
        base.Disabling();
        _ticker.OnPointTick -= OnTick;
    }

    private void OnTick() => Refresh(instantly: false);

    private void Refresh(bool instantly)
    {
        if (_timer is null) return;
        Title?.Text = timerPrefix + _supervisor.GetRemainingDuration(_timer).ToTimer(0, TimerFormat);
        var passed = _supervisor.GetProgress(_timer);
        var progress = Invert ? 1 - passed : passed;
        if (instantly) SetProgressInstant(progress);
        else SetProgress(progress);
    }
}
