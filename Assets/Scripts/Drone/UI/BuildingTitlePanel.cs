using Engine;

namespace Tarnwick.Drone.UI;

/// <summary>The name of a building, with its level or a padlock, and an arrow when something can be upgraded.</summary>
public sealed class BuildingTitlePanel : Component
{
    [Authored(Required = true)] private Label label = null!;
    [Authored(Required = true)] private SceneObject levelPanel = null!;
    [Authored(Required = true)] private SceneObject lockObject = null!;
    [Authored(Required = true)] private SceneObject upgradeIconObject = null!;

    public void Enable(bool on)
    {
        levelPanel.SetActive(on);
        lockObject.SetActive(!on);
        label.Color = label.Color with { A = on ? 1 : 0.5f };
    }

    public void SetUpgradable(bool upgradable) => upgradeIconObject.SetActive(upgradable);
}
