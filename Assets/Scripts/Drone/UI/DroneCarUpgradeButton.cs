using Engine;
using Tarnwick.Interactions.ClickActions;

namespace Tarnwick.Drone.UI;

/// <summary>Shows an arrow when the player can afford the next upgrade of his vehicle.</summary>
public sealed class DroneCarUpgradeButton : Component
{
    [Authored] private OpenCarUpgradeAction? openCarUpgradeAction;
    [Authored(Required = true)] private SceneObject upgradeObject = null!;

    protected override void Enabling() => upgradeObject.SetActive(openCarUpgradeAction?.Upgradeable() == true);
}
