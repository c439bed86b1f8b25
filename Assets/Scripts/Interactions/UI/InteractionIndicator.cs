/*
 * Bounces the dots of the marker for as long as it is enabled. Enabling puts each dot at its rest
 * position and starts its tween a little later than the one before, so the row moves as a wave;
 * Disabling kills the tweens.
 */
using System;
using System.Numerics;
using Engine;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Interactions.UI;

/// <summary>The marker over a zone that invites the player in: an icon above a row of bouncing dots.</summary>
public sealed class InteractionIndicator : PopInOut
{
    private Vector2[]? _restPositions;

    [Authored] private RectTransform[] circles = [];
    [Authored] private float circleBounceDuration = 1;
    [Authored] private float circleBounceHeight = 25;
    [Authored] private float circleBounceSpacing = 0.05f;

    [Authored(Required = true)] public LoadableImage IconLoadableImage { get; private set; } = null!;

    protected override void Enabling()
    {
        base.Enabling();
        // Read only on the first enabling, since later a dot may have been stopped in mid-bounce
        // and its position would drift.
        _restPositions ??= Array.ConvertAll(circles, circle => circle.AnchoredPosition);
        for (var i = 0; i < circles.Length; i++)
        {
            var (circle, rest) = (circles[i], _restPositions[i]);
            circle.AnchoredPosition = rest;
            // With a spacing of 0.05 the third dot starts 0.1 after the first.
            Tweens.Run(0, circleBounceHeight, circleBounceDuration, height => circle.AnchoredPosition = rest + Vector2.UnitY * height)
                .Ease(Ease.OutCubic).Delay(circleBounceSpacing * i).Loop(kind: LoopKind.Yoyo).Unscaled().For(circle);
        }
    }

    protected override void Disabling()
    {
        base.Disabling();
        foreach (var circle in circles) Tweens.Kill(circle);
    }
}
