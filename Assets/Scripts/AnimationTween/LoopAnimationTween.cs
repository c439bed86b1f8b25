/*
 * Runs up to three tweens at once, each tied to this component so that Tweens.Kill(this) ends them
 * together. The base's Replace holds a single tween, so it is not used here. Enabling notes the
 * scale before playback can change it, and both Stop and disabling return to the rest pose through
 * Rest.
 */
using System.Numerics;
using Engine;

namespace Tarnwick.AnimationTween;

/// <summary>Moves and turns its object endlessly and scales it once, in real time. A part with a duration of 0 is left out.</summary>
public sealed class LoopAnimationTween : AnimationTween
{
    /// <summary>
    /// Null until the first enabling. Rest then leaves the scale as it is.
    /// </summary>
    private Vector3? _defaultScale;

    [Authored] private Vector3 position;
    [Authored] private float moveDuration;
    [Authored] private Ease moveEase;
    [Authored] private LoopKind moveLoopType;
    [Authored] private Vector3 rotation;
    [Authored] private float rotationDuration;
    [Authored] private Ease rotationEase;
    [Authored] private LoopKind rotateLoopType;
    [Authored] private float scale = 1;
    [Authored] private float scaleDuration;
    [Authored] private Ease scaleEase;

    public override void Play()
    {
        // Without this, a second Play would add new loops on top of those still running.
        Tweens.Kill(this);
        if (moveDuration > 0) Transform.MoveLocalTo(position, moveDuration).Ease(moveEase).Loop(kind: moveLoopType).For(this).Unscaled();
        if (rotationDuration > 0) Transform.TurnBy(rotation, rotationDuration).Ease(rotationEase).Loop(kind: rotateLoopType).For(this).Unscaled();
        if (scaleDuration > 0) Transform.ScaleTo(scale, scaleDuration).Ease(scaleEase).For(this).Unscaled();
    }

    public override void Stop() => Rest();

    protected override void Enabling()
    {
        // Must precede the base call, which may start Play and with it the scaling.
        _defaultScale = Transform.LocalScale;
        base.Enabling();
    }

    protected override void Rest()
    {
        // The tweens go first, or a running one could overwrite the pose set below.
        Tweens.Kill(this);
        (Transform.LocalPosition, Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        Transform.LocalScale = _defaultScale ?? Transform.LocalScale;
    }
}
