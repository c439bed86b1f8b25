namespace Tarnwick.Drone.UI.BusinessButtons;

/// <summary>Shows the button that leads to the components. Its press goes to a click action.</summary>
public sealed class DroneBusinessComponentsButton : DroneBusinessButton
{
    protected override bool Visible => Entity.UpgradeTimer is null && !ReadyForNextLevel;
}
