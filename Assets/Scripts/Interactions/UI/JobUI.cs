/*
 * Chooses what a place with timed jobs displays, from two facts: whether Timer is null and whether
 * the player is in the zone. Zone changes and the completion of the timer run Refresh, which sets
 * every part anew, so subclasses call it after changing state and only fill in ShowOffer and
 * ShowJob. The skip button also follows the connection and the clock, through RefreshSkipButton
 * alone.
 */
using Corvane.Tickwell;
using Engine;
using Tarnwick.Core;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.Skip;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Worlds;

namespace Tarnwick.Interactions.UI;

/// <summary>A panel over a place where timed jobs run. It shows a marker, what the place offers to a player in its zone, or the running job.</summary>
public abstract class JobUI : WorldUI
{
    private ISatellite _satellite = null!;
    private ITicker _ticker = null!;
    private IConfig _config = null!;
    private Supervisor _supervisor = null!;
    private Interaction _interaction = null!;
    /// <summary>
    /// The timer that Refresh is subscribed to, which can differ from Timer until the next Refresh.
    /// </summary>
    private Timer? _shownTimer;

    [Authored(Required = true)] private InteractionIndicator interactionIndicator = null!;
    [Authored(Required = true)] private Button skipButton = null!;

    [Authored(Required = true)] protected ProgressPanel ProgressPanel { get; private set; } = null!;

    protected ScreenManager Screens { get; private set; } = null!;

    protected Subscriptions Subscriptions => field ??= new Subscriptions(this);

    /// <summary>The timer of the current job, or null while the place is idle.</summary>
    protected abstract Timer? Timer { get; }

    protected abstract SkipPopupContext SkipContext { get; }

    public void Construct(Interaction interaction, ISatellite satellite, ITicker ticker, IConfig config, Supervisor supervisor, ScreenManager screens) =>
        (_interaction, _satellite, _ticker, _config, _supervisor, Screens) = (interaction, satellite, ticker, config, supervisor, screens);

    [Callable]
    public void OnClickSkipButton()
    {
        // Checked again here, because the job may have ended since the button was last refreshed.
        if (Timer is { Completed: false } && Screens.TryGet<GameplayScreen>(out var screen))
            screen.Popups.Open<SkipPopup>(new OpenRequest { Context = SkipContext, SkipQueue = true });
    }

    protected static void SetVisible(Button button, bool visible)
    {
        if (visible) button.Show();
        else button.Hide();
    }

    /// <summary>Shows or hides what the player can start here.</summary>
    protected abstract void ShowOffer(bool visible);

    /// <summary>Fills the progress panel for the current job.</summary>
    protected abstract void ShowJob(Timer timer);

    protected void Refresh()
    {
        // Comes first, so that the progress bar has the current timer before the panel is shown.
        FollowTimer(Timer);
        interactionIndicator.SetVisible(Timer is null && !_interaction.Occupied);
        // A completed timer still counts as a job: the offer stays hidden and the progress panel
        // stays up until Timer becomes null.
        ShowOffer(Timer is null && _interaction.Occupied);
        ProgressPanel.SetVisible(Timer is not null);
        if (Timer is { } timer) ShowJob(timer);
        RefreshSkipButton();
        UpdateCanvasCulling();
    }

    protected override void Starting()
    {
        base.Starting();
        Subscriptions.Add(_interaction.OnInteractionEnter, Refresh);
        Subscriptions.Add(_interaction.OnInteractionExit, Refresh);
        Subscriptions.AddConnection(_satellite, RefreshSkipButton);
        // The remaining time shrinks without any event, so the button has to be checked again each
        // second to vanish in time.
        Subscriptions.AddEverySecond(_ticker, RefreshSkipButton);
        Refresh();
    }

    protected override void Destroying()
    {
        base.Destroying();
        // The timer may outlive this panel and would otherwise go on calling Refresh on it.
        _shownTimer?.OnCompleted -= Refresh;
    }

    private void FollowTimer(Timer? timer)
    {
        // Refresh runs often with the same timer; returning here keeps it subscribed just once.
        if (timer == _shownTimer) return;

        _shownTimer?.OnCompleted -= Refresh;
        ProgressPanel.ProgressBar.Timer = _shownTimer = timer;
        timer?.OnCompleted += Refresh;
    }

    private void RefreshSkipButton()
    {
        // The remaining time must exceed the minimum: with a minimum of 30, a job with 31 seconds
        // left qualifies and one with exactly 30 doesn't.
        var worthSkipping = Timer is { Completed: false } timer && _supervisor.GetRemainingDuration(timer).TotalSeconds > _config.SkipAdAvailableMin;
        SetVisible(skipButton, worthSkipping && _interaction.Occupied && _satellite is { Connected: true, Available: true });
    }
}
