using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>All running tweens, and those that need no target of the engine.</summary>
public static class Tweens
{
    private static readonly List<Tween> Running = [];

    /// <summary>Leads a number from one value to another and hands over each step.</summary>
    public static Tween<float> Run(float from, float to, float seconds, Action<float> step) =>
        new ValueTween<Action<float>, float>(step, _ => from, static (step, value) => step(value), to, seconds, Ways.Straight);

    /// <summary>Calls back after a while. Killing it forgets the call.</summary>
    public static Tween Later(float seconds, Action callback) => new Moment(seconds).OnComplete(callback);

    /// <summary>For one's own properties; the target is the one to read and write.</summary>
    public static Tween<float> To<T>(T target, Func<T, float> get, Action<T, float> set, float end, float seconds) where T : class =>
        new ValueTween<T, float>(target, get, set, end, seconds, Ways.Straight);

    public static Tween<Vector2> To<T>(T target, Func<T, Vector2> get, Action<T, Vector2> set, Vector2 end, float seconds) where T : class =>
        new ValueTween<T, Vector2>(target, get, set, end, seconds, Ways.Straight);

    public static Tween<Vector3> To<T>(T target, Func<T, Vector3> get, Action<T, Vector3> set, Vector3 end, float seconds) where T : class =>
        new ValueTween<T, Vector3>(target, get, set, end, seconds, Ways.Straight);

    public static Tween<Color> To<T>(T target, Func<T, Color> get, Action<T, Color> set, Color end, float seconds) where T : class =>
        new ValueTween<T, Color>(target, get, set, end, seconds, Ways.Straight);

    /// <summary>Ends every tween of a target, without completing any. Parts of a sequence go with their sequence only.</summary>
    public static void Kill(object target)
    {
        for (int i = 0, count = Running.Count; i < count; i++)
            if (Running[i] is { IsPart: false } tween && tween.Target == target) tween.Kill();
    }

    /// <summary>Ends all there are, but for those whose target stands in the spared scene. What their callbacks begin lives on.</summary>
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
        // What begins in a callback has its first turn in the next frame.
        for (int i = 0, count = Running.Count; i < count; i++)
            if (!Running[i].IsPart) Running[i].Advance();
        Running.RemoveAll(static tween => tween.IsPart || !tween.IsActive);
    }
}
