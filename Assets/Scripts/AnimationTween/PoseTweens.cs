/*
 * Three tweens with one pattern: Play eases the object to its authored end pose, Stop eases it
 * back over the same duration, and Rest sets the neutral pose at once. Both Play and Stop go
 * through Replace, which kills the tween before, so either can interrupt the other. Neutral is
 * fixed at no rotation, a scale of 1 and a local position of zero, whatever pose the object had
 * before.
 */
using System.Numerics;
using Engine;

namespace Tarnwick.AnimationTween;

public sealed class RotateAnimationTween : AnimationTween
{
    [Authored] private Vector3 endRotation;
    [Authored] private float duration;
    [Authored] private Ease rotationEase;

    public override void Play() => Replace(Transform.RotateTo(endRotation, duration).Ease(rotationEase));

    public override void Stop() => Replace(Transform.RotateTo(Vector3.Zero, duration).Ease(rotationEase));

    protected override void Rest() => Transform.LocalRotation = Quaternion.Identity;
}

public sealed class ScaleAnimationTween : AnimationTween
{
    /// <summary>
    /// With this default, Play scales to the same size as Stop, so a visible change needs another
    /// value.
    /// </summary>
    [Authored] private Vector3 endScale = Vector3.One;
    [Authored] private float duration;
    [Authored] private Ease scaleEase;

    public override void Play() => Replace(Transform.ScaleTo(endScale, duration).Ease(scaleEase));

    public override void Stop() => Replace(Transform.ScaleTo(1, duration).Ease(scaleEase));

    protected override void Rest() => Transform.LocalScale = Vector3.One;
}

public sealed class SlideAnimationTween : AnimationTween
{
    [Authored] private Vector3 endPosition;
    [Authored] private float duration;
    [Authored] private Ease positionEase;

    public override void Play() => Replace(Transform.MoveLocalTo(endPosition, duration).Ease(positionEase));

    public override void Stop() => Replace(Transform.MoveLocalTo(Vector3.Zero, duration).Ease(positionEase));

    protected override void Rest() => Transform.LocalPosition = Vector3.Zero;
}
