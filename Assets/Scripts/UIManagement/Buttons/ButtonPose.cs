using System;
using System.Linq;
using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Buttons;

/// <summary>How the parts of a button stand when nobody touches it, and the ways from and back to that.</summary>
internal sealed class ButtonPose(RectTransform?[] rects, Graphic?[] graphics)
{
    private static readonly Color Clear = new(1, 1, 1, 0);

    private readonly (Graphic Graphic, Color Color)[] _graphics =
        graphics.OfType<Graphic>().Select(graphic => (graphic, graphic.Color)).ToArray();

    private (RectTransform Rect, Vector3 Scale)[] _rects = Capture(rects);

    public void CaptureRects() => _rects = Capture(rects);

    public void Rest()
    {
        foreach (var (rect, scale) in _rects) rect.LocalScale = scale;
        foreach (var (graphic, color) in _graphics) graphic.Color = color;
    }

    public void Vanish()
    {
        foreach (var (rect, _) in _rects) rect.LocalScale = Vector3.Zero;
        foreach (var (graphic, color) in _graphics) graphic.Color = color * Clear;
    }

    public Sequence ToRest(float seconds, Ease ease) => Move(rest => rest, Color.White, seconds, ease);

    public Sequence ToNothing(float seconds, Ease ease) => Move(_ => Vector3.Zero, Clear, seconds, ease);

    public Sequence ToPressed(Vector3 scale, Color color, float seconds, Ease ease) => Move(_ => scale, color, seconds, ease);

    /// <summary>Every part takes the curve's value as its scale.</summary>
    public Sequence Along(Curve curve)
    {
        var sequence = new Sequence();
        foreach (var (rect, _) in _rects)
        {
            rect.LocalScale = new Vector3(curve.Evaluate(0));
            sequence.Join(Tweens.Run(0, curve.Duration, curve.Duration, time => rect.LocalScale = new Vector3(curve.Evaluate(time))).Ease(Ease.Linear));
        }
        return sequence;
    }

    private static (RectTransform, Vector3)[] Capture(RectTransform?[] rects) =>
        rects.OfType<RectTransform>().Select(rect => (rect, rect.LocalScale)).ToArray();

    private Sequence Move(Func<Vector3, Vector3> scale, Color color, float seconds, Ease ease)
    {
        var sequence = new Sequence();
        foreach (var (rect, rest) in _rects) sequence.Join(rect.ScaleTo(scale(rest), seconds).Ease(ease));
        foreach (var (graphic, rest) in _graphics) sequence.Join(graphic.ColorTo(rest * color, seconds).Ease(ease));
        return sequence;
    }
}
