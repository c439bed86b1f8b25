using Corvane.Tickwell;
using Corvane.Utility;
using Engine;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.UIManagement.Screens;

/// <summary>Writes a countdown into a label that shows something else at other times. Whole days count as hours.</summary>
public sealed class ShopCountdown : Component
{
    private Supervisor _supervisor = null!;
    private ISatellite _satellite = null!;
    private ITicker _ticker = null!;
    private Subscriptions? _whileEnabled;
    private Timer? _timer;
    private string _prefix = "";

    [Authored(Required = true)] private Label label = null!;

    public void Construct(Supervisor supervisor, ISatellite satellite, ITicker ticker)
    {
        (_supervisor, _satellite, _ticker) = (supervisor, satellite, ticker);
        _whileEnabled = new Subscriptions(this);
    }

    /// <summary>With a null timer the label is left alone.</summary>
    public void Show(Timer? timer, string prefix = "")
    {
        (_timer, _prefix) = (timer, prefix);
        Refresh();
    }

    protected override void Enabling()
    {
        _whileEnabled?.AddEverySecond(_ticker, Refresh);
        _whileEnabled?.AddConnection(_satellite, Refresh);
    }

    protected override void Disabling() => _whileEnabled?.Clear();

    private void Refresh()
    {
        if (_timer is null) return;
        label.Text = _prefix + (_satellite.Connected ? _supervisor.GetRemainingDuration(_timer).ToClock() : "-");
    }
}
