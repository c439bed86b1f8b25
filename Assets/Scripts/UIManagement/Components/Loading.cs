using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Components;

/// <summary>A picture that turns for as long as it is shown: something is on its way.</summary>
public sealed class Loading : Image
{
    private Tween? _loadingTween;

    protected override void Enabling()
    {
        base.Enabling();
        _loadingTween = RectTransform.TurnBy(new Vector3(0, 0, -360), 1).Ease(Ease.Linear).Loop(kind: LoopKind.Incremental).Unscaled();
    }

    protected override void Disabling()
    {
        base.Disabling();
        _loadingTween?.Kill();
    }
}
