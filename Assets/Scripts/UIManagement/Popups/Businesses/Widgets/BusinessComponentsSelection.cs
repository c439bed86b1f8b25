using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Popups.Businesses;

/// <summary>The frame around the selected tile. It follows the tile, which may scroll.</summary>
public sealed class BusinessComponentsSelection : CanvasComponent
{
    private const float ShowSeconds = 0.16f;

    private Transform? _target;
    private Sequence? _appearance;

    [Authored(Required = true)] private Image image = null!;

    /// <summary>While this guide of a lesson shows, its frame is the only one.</summary>
    [Authored] private SceneObject? guide;

    public void Show(Transform target)
    {
        _target = target;
        _appearance?.Kill();
        _appearance = new Sequence()
            .Append(Transform.ScaleTo(1, ShowSeconds).From(Vector3.Zero).Ease(Ease.OutBack))
            .Join(image.FadeTo(1, ShowSeconds).From(0).Ease(Ease.InOutCubic))
            .For(this).Unscaled();
    }

    protected override void LateUpdating()
    {
        if (_target is not null) Transform.Position = _target.Position;
        image.Enabled = guide is not { ActiveSelf: true };
    }
}
