using System;
using System.Numerics;

namespace Engine;

/// <summary>Tweens for position, rotation and scale. Positions are in world space unless the method's name says "Local".</summary>
public static class TransformTweens
{
    public static Tween<Vector3> MoveTo(this Transform target, Vector3 end, float seconds) =>
        Tweens.To(target, static t => t.Position, static (t, value) => t.Position = value, end, seconds);

    public static Tween<Vector3> MoveLocalTo(this Transform target, Vector3 end, float seconds) =>
        Tweens.To(target, static t => t.LocalPosition, static (t, value) => t.LocalPosition = value, end, seconds);

    public static Tween<float> MoveLocalXTo(this Transform target, float end, float seconds) =>
        Tweens.To(target, static t => t.LocalPosition.X, static (t, value) => t.LocalPosition = t.LocalPosition with { X = value }, end, seconds);

    public static Tween<float> MoveLocalYTo(this Transform target, float end, float seconds) =>
        Tweens.To(target, static t => t.LocalPosition.Y, static (t, value) => t.LocalPosition = t.LocalPosition with { Y = value }, end, seconds);

    /// <summary>Jumps to a position in arcs of the given height.</summary>
    public static Tween<Vector3> JumpTo(this Transform target, Vector3 end, float height, int jumps, float seconds) =>
        new ValueTween<Transform, Vector3>(target, static t => t.Position, static (t, value) => t.Position = value, end, seconds,
            (a, b, part) => Ways.Straight(a, b, part) + Vector3.UnitY * height * Ways.Arc(part, jumps));

    /// <summary>Rotates to local angles in degrees, the shortest way.</summary>
    public static Tween<Quaternion> RotateTo(this Transform target, Vector3 euler, float seconds) => target.RotateTo(Rotations.FromEuler(euler), seconds);

    /// <summary>Rotates to a local rotation, the shortest way.</summary>
    public static Tween<Quaternion> RotateTo(this Transform target, Quaternion end, float seconds) =>
        new ValueTween<Transform, Quaternion>(target, static t => t.LocalRotation, static (t, value) => t.LocalRotation = value, end, seconds, Ways.Shortest);

    /// <summary>Rotates by angles in degrees, starting from the current local angles. They can be more than a full turn.</summary>
    public static Tween<Vector3> TurnBy(this Transform target, Vector3 degrees, float seconds)
    {
        var start = Quaternion.Identity;
        return Tweens.To(target, t => { start = t.LocalRotation; return Vector3.Zero; },
            (t, value) => t.LocalRotation = start * Rotations.FromEuler(value), degrees, seconds);
    }

    public static Tween<Vector3> ScaleTo(this Transform target, Vector3 end, float seconds) =>
        Tweens.To(target, static t => t.LocalScale, static (t, value) => t.LocalScale = value, end, seconds);

    public static Tween<Vector3> ScaleTo(this Transform target, float end, float seconds) => target.ScaleTo(new Vector3(end), seconds);

    /// <summary>
    /// Shakes the object around its local position until it rests there again. Vibrations are swings per second. Elasticity,
    /// from 0 to 1, is how far it swings to the opposite side.
    /// </summary>
    public static Tween<Vector3> PunchPosition(this Transform target, Vector3 punch, float seconds, int vibrations = 10, float elasticity = 1) =>
        Punch(target, static t => t.LocalPosition, static (t, value) => t.LocalPosition = value, punch, seconds, vibrations, elasticity);

    public static Tween<Vector3> PunchRotation(this Transform target, Vector3 punch, float seconds, int vibrations = 10, float elasticity = 1) =>
        Punch(target, static t => t.LocalEuler, static (t, value) => t.LocalEuler = value, punch, seconds, vibrations, elasticity);

    public static Tween<Vector3> PunchScale(this Transform target, Vector3 punch, float seconds, int vibrations = 10, float elasticity = 1) =>
        Punch(target, static t => t.LocalScale, static (t, value) => t.LocalScale = value, punch, seconds, vibrations, elasticity);

    private static Tween<Vector3> Punch(Transform target, Func<Transform, Vector3> get, Action<Transform, Vector3> set,
        Vector3 punch, float seconds, int vibrations, float elasticity)
    {
        var swings = Ways.Swings(vibrations, seconds);
        return new ValueTween<Transform, Vector3>(target, get, set, punch, seconds,
            (start, punch, part) => start + punch * Ways.Swing(part, swings, elasticity));
    }
}
