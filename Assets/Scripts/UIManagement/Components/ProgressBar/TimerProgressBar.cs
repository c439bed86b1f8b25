using System;
using Corvane.Tickwell;
using Engine;
using Tarnwick.Core;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Components.ProgressBar;

/// <summary>A bar that follows a timer by the server's clock and shows the time that is left. It blinks red while the game is offline.</summary>
public sealed class TimerProgressBar : ProgressBar
{
    private const float TickSeconds = 0.1f;

    private Countdown _countdown = null!;
    private Tween? _offlineBlink;
    private bool? _invert;

    [Authored] private string timerPrefix = "";
    [Authored] private bool reverseProgress;

    /// <summary>The bar has started or resumed following its timer.</summary>
    public event Action? OnTimerActivate;

    [Authored] public string TimerFormat { get; set; } = Countdown.DefaultFormat;

    public Timer? Timer
    {
        get;
        set
        {
            if (value is not null && value == field) Log.Warning("Trying to set the same timer for a progress bar", Object);
            field = value;
            if (ActiveAndEnabled) Activate();
        }
    }

    /// <summary>The fill shows the part that is left instead of the part that has passed.</summary>
    public bool Invert
    {
        get => _invert ?? reverseProgress;
        set => _invert = value;
    }

    public override float FillAnimationDuration => TickSeconds;

    public void Construct(Supervisor supervisor, ISatellite satellite, ITicker ticker, GameManager gameManager) =>
        _countdown = new Countdown(this, supervisor, satellite, ticker, gameManager);

    protected override void Enabling()
    {
        base.Enabling();
        _countdown.Start(Activate);
    }

    protected override void Disabling()
    {
        base.Disabling();
        _countdown.Stop();
        _offlineBlink?.Kill();
    }

    private void Activate()
    {
        _countdown.StopTicking();
        if (_offlineBlink.Running()) RestoreColorPreset();
        _offlineBlink?.Kill();
        if (Timer is not { } timer) return;
        Title?.Object.SetActive(_countdown.Connected);
        if (!_countdown.Connected)
        {
            ShowOffline();
            return;
        }
        _countdown.StartTicking(timer, () => SetProgress(Read(timer)), () => SetProgressInstant(Read(timer)));
        SetProgressInstant(Read(timer));
        OnTimerActivate.TryInvoke();
    }

    /// <summary>Writes the title and returns the fill.</summary>
    private float Read(Timer timer)
    {
        _countdown.Write(Title, timer, timerPrefix, TimerFormat);
        var passed = _countdown.GetProgress(timer);
        return Invert ? 1 - passed : passed;
    }

    private void ShowOffline()
    {
        // The bar only looks full. Its progress stays below 1, so that it does not report a completion.
        SetProgressInstant(0);
        FillImage.FillAmount = 1;
        SetColorPreset(ProgressBarColorPreset.Red);
        _offlineBlink = FillImage.ColorTo(new Color(0, 0, 0, 0), 1).Ease(Ease.InOutCubic).Loop(kind: LoopKind.Yoyo).Unscaled();
    }
}
