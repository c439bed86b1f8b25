/*
 * Drives two authored objects from a single flag and gives them opposite states, so that each call
 * leaves exactly one set active.
 */
using Engine;

namespace Tarnwick.UIManagement.Components;

/// <summary>Shows one of two objects.</summary>
public sealed class ToggleObjects : Component
{
    [Authored(Required = true)] private SceneObject mainObject = null!;
    [Authored(Required = true)] private SceneObject secondaryObject = null!;

    [Callable]
    public void SetActive(bool mainObjectActive)
    {
        mainObject.SetActive(mainObjectActive);
        secondaryObject.SetActive(!mainObjectActive);
    }
}
