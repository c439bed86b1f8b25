using Engine;
using Tarnwick.UIManagement.Buttons;

namespace Tarnwick.Drone.UI;

public enum BuildingMenuButtonType
{
    Business = 0,
    VehicleUpgrade = 1,
    Gacha = 2,
}

/// <summary>A button in a building's menu. It is grey and shows a padlock while it can't be used.</summary>
public sealed class BuildingMenuButton : Component
{
    [Authored] private SceneObject[] regularIconObjects = [];
    [Authored(Required = true)] private SceneObject lockIconObject = null!;
    [Authored(Required = true)] private DynamicButton button = null!;

    [Authored] public BuildingMenuButtonType Type { get; private set; }

    public void Enable(bool on)
    {
        foreach (var icon in regularIconObjects) icon.SetActive(on);
        lockIconObject.SetActive(!on);
        button.SetType(on ? ButtonType.Neutral : ButtonType.Disabled);
    }
}
