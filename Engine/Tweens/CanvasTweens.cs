/*
 * Builds tweens from a getter, a setter, an end value and a duration, for canvas rectangles,
 * graphics, groups, images and labels. Nothing moves during the call: the getter supplies the
 * start value when the tween begins, after any delay, so a tween appended to a sequence continues
 * from where the previous one left its target. Jumps and punches pass their own path function in
 * place of a plain blend. The returned tween can still be given options such as an ease, loops or
 * callbacks.
 */
using System;
using System.Numerics;

namespace Engine;

/// <summary>Tweens for objects on a canvas.</summary>
public static class CanvasTweens
{
    public static Tween<Vector2> MoveAnchoredTo(this RectTransform target, Vector2 end, float seconds) =>
        Tweens.To(target, static t => t.AnchoredPosition, static (t, value) => t.AnchoredPosition = value, end, seconds);

    /// <summary>
    /// The setter reads the position again at each step and replaces X alone, so this can run
    /// together with MoveAnchoredYTo. MoveAnchoredTo writes both axes and would overwrite it.
    /// </summary>
    public static Tween<float> MoveAnchoredXTo(this RectTransform target, float end, float seconds) =>
        Tweens.To(target, static t => t.AnchoredPosition.X, static (t, value) => t.AnchoredPosition = t.AnchoredPosition with { X = value }, end, seconds);

    /// <summary>
    /// With the position at (5, 0), a value of 8 writes (5, 8), whatever has moved X in the
    /// meantime.
    /// </summary>
    public static Tween<float> MoveAnchoredYTo(this RectTransform target, float end, float seconds) =>
        Tweens.To(target, static t => t.AnchoredPosition.Y, static (t, value) => t.AnchoredPosition = t.AnchoredPosition with { Y = value }, end, seconds);

    /// <summary>As <see cref="TransformTweens.JumpTo"/>, in canvas units.</summary>
    public static Tween<Vector2> JumpAnchoredTo(this RectTransform target, Vector2 end, float height, int jumps, float seconds) =>
        new ValueTween<RectTransform, Vector2>(target, static t => t.AnchoredPosition, static (t, value) => t.AnchoredPosition = value, end, seconds,
            (a, b, part) => Ways.Straight(a, b, part) + Vector2.UnitY * height * Ways.Arc(part, jumps));

    /// <summary>As <see cref="TransformTweens.PunchPosition"/>, in canvas units.</summary>
    public static Tween<Vector2> PunchAnchored(this RectTransform target, Vector2 punch, float seconds, int vibrations = 10, float elasticity = 1)
    {
        // Worked out once here and reused by the path function in each step. The punch takes the
        // place of the end value but is an offset from the start: from (10, 0) with punch (0, 20),
        // a swing of 0.5 gives (10, 10).
        var swings = Ways.Swings(vibrations, seconds);
        return new ValueTween<RectTransform, Vector2>(target, static t => t.AnchoredPosition, static (t, value) => t.AnchoredPosition = value, punch, seconds,
            (start, punch, part) => start + punch * Ways.Swing(part, swings, elasticity));
    }

    public static Tween<Vector2> ResizeTo(this RectTransform target, Vector2 end, float seconds) =>
        Tweens.To(target, static t => t.SizeDelta, static (t, value) => t.SizeDelta = value, end, seconds);

    public static Tween<Vector2> PivotTo(this RectTransform target, Vector2 end, float seconds) =>
        Tweens.To(target, static t => t.Pivot, static (t, value) => t.Pivot = value, end, seconds);

    /// <summary>
    /// Writes the alpha too, so a FadeTo that runs on the same graphic competes with it and the
    /// later write in a frame stays.
    /// </summary>
    public static Tween<Color> ColorTo(this Graphic target, Color end, float seconds) =>
        Tweens.To(target, static t => t.Color, static (t, value) => t.Color = value, end, seconds);

    /// <summary>
    /// Takes the current colour at each step and changes its alpha alone, so a colour set by other
    /// code during the fade is kept.
    /// </summary>
    public static Tween<float> FadeTo(this Graphic target, float end, float seconds) =>
        Tweens.To(target, static t => t.Color.A, static (t, value) => t.Color = t.Color.WithAlpha(value), end, seconds);

    public static Tween<float> FadeTo(this CanvasGroup target, float end, float seconds) =>
        Tweens.To(target, static t => t.Alpha, static (t, value) => t.Alpha = value, end, seconds);

    public static Tween<float> FillTo(this Image target, float end, float seconds) =>
        Tweens.To(target, static t => t.FillAmount, static (t, value) => t.FillAmount = value, end, seconds);

    public static Tween<float> FillTo(this SlicedFilledImage target, float end, float seconds) =>
        Tweens.To(target, static t => t.FillAmount, static (t, value) => t.FillAmount = value, end, seconds);

    public static Tween<float> FontSizeTo(this Label target, float end, float seconds) =>
        Tweens.To(target, static t => t.FontSize, static (t, value) => t.FontSize = value, end, seconds);

    /// <summary>Types the text up to so many characters.</summary>
    public static Tween<float> RevealTo(this Label target, int end, float seconds) =>
        Tweens.To(target, static t => Math.Min(t.MaxVisibleCharacters, t.CharacterCount),
            static (t, value) => t.MaxVisibleCharacters = (int)value, end, seconds).Ease(Ease.Linear);
}
