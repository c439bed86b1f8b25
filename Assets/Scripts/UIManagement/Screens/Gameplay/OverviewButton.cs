/*
 * Opens the drone on a click and shows itself when the drone is unlocked. The handler lasts from
 * Starting to Destroying, so it can bring back a button that Starting has hidden.
 */
using Tarnwick.Drone;
using Tarnwick.UIManagement.Buttons;

namespace Tarnwick.UIManagement.Screens;

/// <summary>Launches the drone. The button is hidden until the drone is unlocked.</summary>
public sealed class OverviewButton : DynamicButton
{
    private DroneManager _droneManager = null!;

    public void Construct(DroneManager droneManager) => _droneManager = droneManager;

    public override void Click()
    {
        base.Click();
        _droneManager.Open();
    }

    protected override void Starting()
    {
        _droneManager.OnUnlocked += Show;
        if (!_droneManager.Unlocked) HideInstant();
    }

    protected override void Destroying() => _droneManager.OnUnlocked -= Show;
}
