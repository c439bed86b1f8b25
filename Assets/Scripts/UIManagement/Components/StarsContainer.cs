using Engine;

namespace Tarnwick.UIManagement.Components;

/// <summary>A row of stars that shows only as many as an item has.</summary>
public sealed class StarsContainer : Component
{
    [Authored] private Image[] stars = [];

    public void ActivateStars(int count)
    {
        for (var i = 0; i < stars.Length; i++) stars[i].Object.SetActive(i < count);
    }
}
