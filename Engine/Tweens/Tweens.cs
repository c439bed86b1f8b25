using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Keeps the running tweens, and creates those without a target.</summary>
public static class Tweens
{
    private static readonly List<Tween> Running = [];

    /// <summary>Animates a number and passes each value to the callback.</summary>
    public static Tween<float> Run(float from, float to, float seconds, Action<float> step) =>
        new ValueTween<Action<float>, float>(step, _ => from, static (step, value) => step(value), to, seconds, Ways.Straight);

    /// <summary>Calls back after some seconds, unless the tween is killed before.</summary>
    public static Tween Later(float seconds, Action callback) => new Moment(seconds).OnComplete(callback);

    /// <summary>Animates any property of a target, which the two functions read and write.</summary>
    public static Tween<float> To<T>(T target, Func<T, float> get, Action<T, float> set, float end, float seconds) where T : class =>
        new ValueTween<T, float>(target, get, set, end, seconds, Ways.Straight);

    public static Tween<Vector2> To<T>(T target, Func<T, Vector2> get, Action<T, Vector2> set, Vector2 end, float seconds) where T : class =>
        new ValueTween<T, Vector2>(target, get, set, end, seconds, Ways.Straight);

    public static Tween<Vector3> To<T>(T target, Func<T, Vector3> get, Action<T, Vector3> set, Vector3 end, float seconds) where T : class =>
        new ValueTween<T, Vector3>(target, get, set, end, seconds, Ways.Straight);

    public static Tween<Color> To<T>(T target, Func<T, Color> get, Action<T, Color> set, Color end, float seconds) where T : class =>
        new ValueTween<T, Color>(target, get, set, end, seconds, Ways.Straight);

    /// <summary>Ends every tween of a target without completing it. Tweens in a sequence end only with the sequence.</summary>
    public static void Kill(object target)
    {
        for (int i = 0, count = Running.Count; i < count; i++)
            if (Running[i] is { IsPart: false } tween && tween.Target == target) tween.Kill();
    }

    /// <summary>Ends all tweens except for those whose target is in the spared scene. Tweens that their callbacks start keep running.</summary>
    public static void KillAll(Scene? spared = null)
    {
        for (int i = 0, count = Running.Count; i < count; i++)
            if (!Running[i].IsPart && !StandsIn(Running[i], spared)) Running[i].Kill();
    }

    private static bool StandsIn(Tween tween, Scene? scene) => scene is not null && tween.Target is Component target && target.Object.Scene == scene;

    internal static void Add(Tween tween) => Running.Add(tween);

    internal static void Begin()
    {
        Running.Clear();
        FrameLoop.Add(FramePhase.Tweens, Advance);
    }

    private static void Advance()
    {
        // Tweens that start in a callback first run in the next frame.
        for (int i = 0, count = Running.Count; i < count; i++)
            if (!Running[i].IsPart) Running[i].Advance();
        Running.RemoveAll(static tween => tween.IsPart || !tween.IsActive);
    }
}
