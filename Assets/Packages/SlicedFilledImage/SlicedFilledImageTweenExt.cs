using System;
using Engine;

namespace Tarnwick.Packages.SlicedFilledImage;

/// <summary>Tweens for the fill of a bar. Their target is the image; ease and clock are the caller's to set.</summary>
public static class SlicedFilledImageTweenExt
{
    public static Tween<Color> DOColor(this Engine.SlicedFilledImage target, Color endValue, float duration) => target.ColorTo(endValue, duration);

    public static Tween<float> DOFade(this Engine.SlicedFilledImage target, float endValue, float duration) => target.FadeTo(endValue, duration);

    public static Tween<float> DOFillAmount(this Engine.SlicedFilledImage target, float endValue, float duration) =>
        target.FillTo(Math.Clamp(endValue, 0, 1), duration);

    /// <summary>Evenly from key to key; the last one is reached at the very end.</summary>
    public static Sequence DOGradientColor(this Engine.SlicedFilledImage target, Gradient gradient, float duration)
    {
        var sequence = new Sequence().For(target);
        for (var i = 0; i < gradient.Keys.Count; i++)
        {
            var (time, color) = gradient.Keys[i];
            var reached = i == gradient.Keys.Count - 1 ? duration : time * duration;
            if (i == 0 && time <= 0) target.Color = color;
            else sequence.Append(target.DOColor(color, reached - sequence.Duration).Ease(Ease.Linear));
        }
        return sequence;
    }
}
