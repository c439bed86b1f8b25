using Engine;

namespace Tarnwick.UIManagement.Tabs;

/// <summary>A tab that switches between two objects without animation.</summary>
public sealed class SimpleTab : Tab
{
    [Authored(Required = true)] private SceneObject selectedVisuals = null!;
    [Authored] private SceneObject? deselectedVisuals;

    protected override void ShowSelection(bool animate)
    {
        selectedVisuals.SetActive(Selected);
        deselectedVisuals?.SetActive(!Selected);
    }
}
