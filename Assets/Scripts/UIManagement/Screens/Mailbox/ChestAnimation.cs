/*
 * Swings its object about the Z axis in a loop with a pause between shakes, and levels it when
 * disabled.
 */
using System;
using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Screens.Mailbox;

/// <summary>Shakes its object now and then while it is shown.</summary>
public sealed class ChestAnimation : CanvasComponent
{
    private Sequence? _sequence;

    [Authored] private float intervalBetweenAnimations = 3;
    [Authored] private float duration = 0.7f;
    [Authored] private float angle = 14;
    [Authored] private int swings = 3;

    protected override void Enabling() =>
        _sequence = new Sequence().Append(Tweens.Run(0, 1, duration, Pose).Ease(Ease.Linear)).Wait(intervalBetweenAnimations).Loop().For(this).Unscaled();

    protected override void Disabling()
    {
        _sequence?.Kill();
        // Killing the sequence can leave the object tilted in mid-swing.
        Pose(0);
    }

    /// <summary>
    /// A sine that fades out, level at 0 and at 1. With 14 degrees and 3 swings, the first peak is
    /// at 1/12, where the tilt is 14 * 11/12, or about 12.8 degrees.
    /// </summary>
    private void Pose(float time) =>
        Transform.LocalRotation = Rotations.FromEuler(new Vector3(0, 0, angle * (1 - time) * MathF.Sin(time * swings * MathF.Tau)));
}
