using Engine;
using Tarnwick.Interactions.ClickActions;

namespace Tarnwick.Drone.UI.BusinessButtons;

/// <summary>Takes the place of the components button when the business is ready for its next level.</summary>
public sealed class DroneBusinessUpgradeButton : DroneBusinessButton
{
    [Authored(Required = true)] private OpenBusinessUpgradeAction action = null!;

    protected override bool Visible => Entity.UpgradeTimer is null && ReadyForNextLevel;

    [Callable]
    public void OnButtonClick() => action.Execute();
}
