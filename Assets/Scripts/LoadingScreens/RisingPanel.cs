using Engine;

namespace Tarnwick.LoadingScreens;

/// <summary>A part of the loading screen that rises into its place as it appears.</summary>
public sealed class RisingPanel : CanvasComponent
{
    private const float Depth = 200;
    private float _restY;

    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;

    public void Show(float seconds)
    {
        Tweens.Kill(this);
        canvasGroup.Alpha = 0;
        canvasGroup.FadeTo(1, seconds).Ease(Ease.InOutSine).Unscaled().For(this);
        RectTransform.MoveAnchoredYTo(_restY, seconds).From(_restY - Depth).Ease(Ease.InOutSine).Unscaled().For(this);
    }

    public void Set(bool visible)
    {
        Tweens.Kill(this);
        canvasGroup.Alpha = visible ? 1 : 0;
        if (visible) RectTransform.AnchoredPosition = RectTransform.AnchoredPosition with { Y = _restY };
    }

    protected override void Waking() => _restY = RectTransform.AnchoredPosition.Y;
}
