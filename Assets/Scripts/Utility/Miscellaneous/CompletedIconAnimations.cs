/*
 * Runs a fade and a scaling side by side, with the same length and ease, so that both end
 * together.
 */
using System.Numerics;
using Engine;

namespace Tarnwick.Utility.Miscellaneous;

/// <summary>Pops the tick of a finished objective in and out, in real time.</summary>
public static class CompletedIconAnimations
{
    /// <summary>
    /// OutBack overshoots, so the tick grows past full size before it settles.
    /// </summary>
    public static void ShowCheckIcon(Transform indicator, Image indicatorImage) => Animate(indicator, indicatorImage, 1, 0.2f, Ease.OutBack);

    public static void HideCheckIcon(Transform indicator, Image indicatorImage) => Animate(indicator, indicatorImage, 0, 0.15f, Ease.OutCubic);

    private static void Animate(Transform indicator, Image image, float end, float seconds, Ease ease)
    {
        // Starts at the opposite end whatever the icon shows now: 0 to 1 for showing, 1 to 0 for
        // hiding.
        image.FadeTo(end, seconds).From(1 - end).Ease(ease).Unscaled();
        indicator.ScaleTo(end, seconds).From(new Vector3(1 - end)).Ease(ease).Unscaled();
    }
}
