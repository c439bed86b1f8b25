using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Fly;

/// <summary>The bag in which rewards without a counter land. Its icon pops for each of them.</summary>
public class InventoryFlyPivot : CanvasComponent
{
    private Tween? _pop;

    [Authored(Required = true)] private Transform iconToPop = null!;
    [Authored] private Vector3 popScale = new(1.3f);
    [Authored] private float popDuration = 0.25f;
    [Authored] private Ease popEase = Ease.OutSine;
    [Authored] private ParticleSystem? sparks;

    [Authored(Required = true)] public Transform Pivot { get; private set; } = null!;

    public virtual void PopIcon()
    {
        _pop?.Kill();
        _pop = iconToPop.ScaleTo(1, popDuration).From(popScale).Ease(popEase).Unscaled();
        sparks?.Play();
    }

    /// <summary>Called when a flight towards this pivot starts.</summary>
    public virtual void Show() { }
}
