using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Screens.Boost;

/// <summary>The frame on a cell whose piece is chosen for burning.</summary>
public sealed class InventoryItemSelection : CanvasComponent
{
    private Tween? _showing;

    [Authored] private float showStartScale = 1.1f;
    [Authored] private float showAnimDuration = 0.1f;

    public void PlayShowAnimation()
    {
        _showing?.Kill();
        _showing = Transform.ScaleTo(1, showAnimDuration).From(new Vector3(showStartScale)).Unscaled();
    }
}
