using System.Numerics;
using Engine;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.UIManagement.Popups.Skip;

/// <summary>The card of one way to skip a timer.</summary>
public sealed class SkipPopupRewardPanel : CanvasComponent
{
    private const float ShowSeconds = 0.24f;

    private Tween? _animation;

    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;

    [Authored(Required = true)] public Label Title { get; private set; } = null!;
    [Authored(Required = true)] public Label ButtonLabel { get; private set; } = null!;
    [Authored(Required = true)] public DynamicButton Button { get; private set; } = null!;
    [Authored(Required = true)] public ServerButton ServerButton { get; private set; } = null!;

    public void Show(bool animate)
    {
        if (!Object.ActiveSelf) return;
        _animation?.Finish();
        if (!animate) return;
        _animation = new Sequence().For(this).Unscaled()
            .Append(canvasGroup.FadeTo(1, ShowSeconds).From(0).Ease(Ease.InOutSine))
            .Join(Transform.ScaleTo(1, ShowSeconds).From(Vector3.Zero).Ease(Ease.InOutSine));
    }

    protected override void Disabling() => _animation?.Finish();
}
