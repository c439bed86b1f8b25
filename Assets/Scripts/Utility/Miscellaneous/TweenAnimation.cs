using System;
using System.Numerics;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Utility.Miscellaneous;

/// <summary>An authored tween of its object. Random delays, ends and durations keep copies of one template out of step.</summary>
public sealed class TweenAnimation : Component
{
    private Tween? _tween;
    private (Vector3 Position, Quaternion Rotation, Vector3 Scale)? _start;

    [Authored] private AnimationType animationType;
    [Authored] private Ease ease = Ease.InOutSine;

    /// <summary>A negative number loops forever.</summary>
    [Authored] private int loops = 1;

    [Authored] private LoopKind loopType;
    [Authored] private bool autoPlay = true;
    [Authored] private bool unscaledTime;
    [Authored] private bool toggleRandomDelay;
    [Authored] private float maxRange;
    [Authored] private bool toggleRandomAnimationTypeV3;
    [Authored] private Vector3 betweenFromV3;
    [Authored] private Vector3 betweenToV3;
    [Authored] private bool toggleRandomDuration;
    [Authored] private float fromDuration;
    [Authored] private float toDuration;

    public enum AnimationType
    {
        /// <summary>The object moves by the end value.</summary>
        Move,

        /// <summary>The object turns by the end value, in degrees.</summary>
        Rotate,

        /// <summary>The object scales to the end value.</summary>
        Scale,
    }

    [Authored] public Vector3 EndValue { get; set; }
    [Authored] public float Duration { get; set; } = 1;
    [Authored] public float Delay { get; set; }

    public void ToggleRandomDelay() => Delay = Rng.Range(0, maxRange = MathF.Max(0, maxRange));

    public void ToggleRandomAnimationTypeV3() =>
        EndValue = Vector3.Lerp(betweenFromV3, betweenToV3, new Vector3(Rng.Range(0f, 1f), Rng.Range(0f, 1f), Rng.Range(0f, 1f)));

    public void ToggleRandomDuration() => Duration = float.Lerp(fromDuration, toDuration, Rng.Range(0f, 1f));

    /// <summary>Starts from the pose that the object had at the first play. A tween that is running goes on.</summary>
    [Callable]
    public void Play()
    {
        if (_tween.Running()) return;
        _start ??= (Transform.LocalPosition, Transform.LocalRotation, Transform.LocalScale);
        (Transform.LocalPosition, Transform.LocalRotation, Transform.LocalScale) = _start.Value;
        _tween = animationType switch
        {
            AnimationType.Move => Transform.MoveLocalTo(Transform.LocalPosition + EndValue, Duration),
            AnimationType.Rotate => Transform.TurnBy(EndValue, Duration),
            _ => Transform.ScaleTo(EndValue, Duration),
        };
        _tween.Ease(ease).Delay(Delay).Loop(loops < 0 ? Tween.Endless : loops, loopType).Unscaled(unscaledTime);
    }

    [Callable]
    public void Kill() => _tween?.Kill();

    protected override void Enabling()
    {
        if (toggleRandomDelay) ToggleRandomDelay();
        if (toggleRandomAnimationTypeV3) ToggleRandomAnimationTypeV3();
        if (toggleRandomDuration) ToggleRandomDuration();
        if (autoPlay) Play();
    }

    protected override void Disabling() => Kill();
}

/// <summary>Plays a list of tween animations for as long as it is enabled.</summary>
[Order(1)] // The animations roll their random values first.
public sealed class TweenAutoPlayer : Component
{
    [Authored] private TweenAnimation[] animations = [];

    protected override void Enabling()
    {
        foreach (var animation in animations) animation.Play();
    }

    protected override void Disabling()
    {
        foreach (var animation in animations) animation.Kill();
    }
}
