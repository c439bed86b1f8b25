/*
 * Remembers the scale and colour that each part of a button has at rest, and builds the jumps and
 * tweens that lead away from there and back. Both are read on creation, and only the scales can be
 * read anew, through CaptureRects. All targets come from these stored values, not from what a part
 * shows at the moment, so a press that interrupts another doesn't add up.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Buttons;

public readonly record struct ButtonRectTransformData(RectTransform RectTransform, Vector3 Scale);

public readonly record struct ButtonGraphicData(Graphic Graphic, Color Color);

/// <summary>How the parts of a button stand when nobody touches it, and the ways from and back to that.</summary>
internal sealed class ButtonPose(RectTransform?[] rects, Graphic?[] graphics)
{
    /// <summary>
    /// As a factor it keeps red, green and blue and takes alpha to 0, so a part fades out in its
    /// own hue.
    /// </summary>
    private static readonly Color Clear = new(1, 1, 1, 0);

    public ButtonGraphicData[] Graphics { get; } = [.. graphics.OfType<Graphic>().Select(graphic => new ButtonGraphicData(graphic, graphic.Color))];

    public ButtonRectTransformData[] Rects { get; private set; } = Capture(rects);

    /// <summary>
    /// Call it only while the parts stand at rest, or a scale from the middle of a tween becomes
    /// the new rest.
    /// </summary>
    public void CaptureRects() => Rects = Capture(rects);

    public void Rest()
    {
        foreach (var (rect, scale) in Rects) rect.LocalScale = scale;
        foreach (var (graphic, color) in Graphics) graphic.Color = color;
    }

    public void Vanish()
    {
        foreach (var (rect, _) in Rects) rect.LocalScale = Vector3.Zero;
        foreach (var (graphic, color) in Graphics) graphic.Color = color * Clear;
    }

    public Sequence ToRest(float seconds, Ease ease) => Move(rest => rest, Color.White, seconds, ease);

    public Sequence ToNothing(float seconds, Ease ease) => Move(_ => Vector3.Zero, Clear, seconds, ease);

    public Sequence ToPressed(Vector3 scale, Color color, float seconds, Ease ease) => Move(_ => scale, color, seconds, ease);

    /// <summary>Every part takes the curve's value as its scale.</summary>
    public Sequence Along(Curve curve)
    {
        var sequence = new Sequence();
        foreach (var (rect, _) in Rects) sequence.Join(curve.DOCurve(scale => rect.LocalScale = new Vector3(scale), initialUpdate: true)!);
        return sequence;
    }

    private static ButtonRectTransformData[] Capture(RectTransform?[] rects) =>
        [.. rects.OfType<RectTransform>().Select(rect => new ButtonRectTransformData(rect, rect.LocalScale))];

    /// <summary>
    /// The scale function gets the rest scale and gives the one to reach, while the colour is a
    /// factor: a channel resting at 0.5 goes to 0.4 with 0.8.
    /// </summary>
    private Sequence Move(Func<Vector3, Vector3> scale, Color color, float seconds, Ease ease)
    {
        var sequence = new Sequence();
        foreach (var (rect, rest) in Rects) sequence.Join(rect.ScaleTo(scale(rest), seconds).Ease(ease));
        foreach (var (graphic, rest) in Graphics) sequence.Join(graphic.ColorTo(rest * color, seconds).Ease(ease));
        return sequence;
    }
}
