using System;
using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Fly;

/// <summary>The motions that several fly sequences share. Distances are in canvas units.</summary>
public static class CommonTweens
{
    private const float GrowSeconds = 0.22f;

    // The camera looks down at a slant, so a ring on the ground appears flattened.
    private const float RingFlatness = 0.65f;

    /// <summary>The jump reaches the ground at 72 % of its time and hops once more.</summary>
    private static readonly Curve JumpEase = new(
        new CurveKey(0, 0, 1.52137f, 1.52137f), new CurveKey(0.72f, 1, 1.5221561f, -0.5192162f), new CurveKey(1, 1, 0.42112756f, 0.42112756f));

    /// <summary>The flyer grows, tumbles and jumps to a spot on a ring around its start.</summary>
    public static Sequence Burst(RectTransform rect, UIFlyBurstSettings settings, float turn)
    {
        var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
        var offset = new Vector2(cos, sin * RingFlatness) * Rng.Range(0.6f, 1) * settings.RandomSpreadPosition + settings.EndPositionOffset;
        var height = Rng.Range(settings.MinJumpHeight, settings.MaxJumpHeight);
        var tilt = offset.X > 0 ? -settings.Tumble : settings.Tumble;
        return new Sequence()
            .Append(rect.JumpAnchoredTo(rect.AnchoredPosition + offset, height, settings.Jumps, settings.JumpDuration).Ease(JumpEase))
            .Join(rect.ScaleTo(rect.LocalScale, GrowSeconds).From(rect.LocalScale * 0.3f).Ease(Ease.OutBack))
            .Join(rect.TurnBy(new Vector3(0, 0, tilt * Rng.Value), settings.JumpDuration));
    }

    public static Tween Bounce(RectTransform rect, float bounceHeight, float bounceDuration, int bounceVibration) =>
        rect.PunchAnchored(new Vector2(0, 1 + bounceHeight), bounceDuration, bounceVibration, elasticity: 0);

    public static float PauseInterval(float minPauseInterval, float maxPauseInterval) => Rng.Range(minPauseInterval, maxPauseInterval);

    public static Tween Shrink(Transform transform, UIFlyTravelSettings settings) =>
        transform.ScaleTo(settings.ShrinkSize, settings.ShrinkDuration).Ease(settings.ShrinkEase);

    /// <summary>The flyer disappears without having arrived.</summary>
    public static Tween Vanish(Transform transform) => transform.ScaleTo(0, 0.2f).Ease(Ease.InBack);
}
