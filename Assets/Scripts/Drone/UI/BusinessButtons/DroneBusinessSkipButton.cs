/*
 * Shows a running upgrade's timer and opens the skip popup for it. The base class decides when
 * Refresh runs, and this class adds the timer to it. Both Construct methods must have run before a
 * press.
 */
using Engine;
using Tarnwick.Ads;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.Skip;

namespace Tarnwick.Drone.UI.BusinessButtons;

/// <summary>Shows the timer of a running upgrade, and offers to skip it.</summary>
public sealed class DroneBusinessSkipButton : DroneBusinessButton
{
    private ScreenManager _screenManager = null!;

    [Authored(Required = true)] private TimerProgressBar timerUI = null!;

    protected override bool Visible => Entity.UpgradeTimer is not null;

    public void Construct(ScreenManager screenManager) => _screenManager = screenManager;

    [Callable]
    public void OnButtonClick()
    {
        // A press that comes when the timer is already gone does nothing.
        if (Entity.UpgradeTimer is not { } timer) return;
        var context = new SkipPopupContext(Entity.Id.Value, AdPlacements.BusinessUpgradeSkip, timer);
        _screenManager.OpenPopup<SkipPopup>(new OpenRequest { Context = context, SkipQueue = true });
    }

    protected override void Refresh()
    {
        base.Refresh();
        // Refresh also runs on inventory changes, so the bar is only given a timer that differs
        // from its own. Null clears it after the upgrade.
        if (timerUI.Timer != Entity.UpgradeTimer) timerUI.Timer = Entity.UpgradeTimer;
    }
}
