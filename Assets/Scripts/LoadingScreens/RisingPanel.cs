using Engine;

namespace Tarnwick.LoadingScreens;

/// <summary>A part of the loading screen that rises into its place as it appears.</summary>
public class RisingPanel : CanvasComponent
{
    private const float Depth = 200;
    private float? _restY;

    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;

    // Read before the first move, also by one that was never switched on.
    private float RestY => _restY ??= RectTransform.AnchoredPosition.Y;

    public void Show(float duration)
    {
        Tweens.Kill(this);
        canvasGroup.FadeTo(1, duration).From(0).Ease(Ease.InOutSine).Unscaled().For(this);
        RectTransform.MoveAnchoredYTo(RestY, duration).From(RestY - Depth).Ease(Ease.InOutSine).Unscaled().For(this);
    }

    public void ShowInstant()
    {
        Tweens.Kill(this);
        canvasGroup.Alpha = 1;
        RectTransform.AnchoredPosition = RectTransform.AnchoredPosition with { Y = RestY };
    }

    public void HideInstant()
    {
        Tweens.Kill(this);
        canvasGroup.Alpha = 0;
    }
}
