/*
 * Shows the time left to a letter. Show stores the letter and draws it at once, and while enabled
 * the label redraws on each full tick, reading the time from the satellite.
 */
using System;
using Corvane.Tickwell;
using Corvane.Utility;
using Engine;
using Tarnwick.Server.Mail;

namespace Tarnwick.UIManagement.Screens.Mailbox;

/// <summary>Counts down the life of a letter, in a warning colour during the last hour of one with rewards.</summary>
public sealed class LetterExpiryLabel : CanvasComponent
{
    private ISatellite _satellite = null!;
    private ITicker _ticker = null!;
    private LetterEntity? _letter;
    private string _prefix = "";

    [Authored(Required = true)] private Label label = null!;
    [Authored] private Color color = Color.White;
    [Authored] private Color lessThanHourColor = Color.White;

    public void Construct(ISatellite satellite, ITicker ticker) => (_satellite, _ticker) = (satellite, ticker);

    public void Show(LetterEntity letter, string prefix)
    {
        (_letter, _prefix) = (letter, prefix);
        Refresh();
    }

    protected override void Enabling() => _ticker.OnFullTick += Refresh;

    protected override void Disabling() => _ticker.OnFullTick -= Refresh;

    private void Refresh()
    {
        // Ticks can arrive before Show has given a letter.
        if (_letter is null) return;
        // Stops at zero, so an expired letter never shows a negative time.
        var remaining = _letter.ExpiresAt > _satellite.Time ? _letter.ExpiresAt - _satellite.Time : TimeSpan.Zero;
        label.Text = _prefix + remaining.ToTimer(offset: 0);
        // With rewards, 59 minutes left gives the warning colour, while exactly one hour still
        // gives the normal one.
        label.Color = _letter.HasRewards && remaining.TotalHours < 1 ? lessThanHourColor : color;
    }
}
