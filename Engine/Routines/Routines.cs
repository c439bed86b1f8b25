using System;
using System.Collections;
using System.Collections.Generic;

namespace Engine;

/// <summary>A running coroutine.</summary>
public sealed class Routine
{
    internal readonly Component Owner;
    internal readonly Stack<IEnumerator> Steps = new();
    internal object? Waiting;
    internal int LastFrame;

    /// <summary>The time at which a wait for seconds ends. It is stored here so that several routines can share one wait object.</summary>
    internal double Until;

    internal Routine(Component owner) => Owner = owner;

    public bool Ended { get; internal set; }
}

/// <summary>Runs the coroutines of all components. One ends when its component is destroyed or its object becomes inactive.</summary>
internal static class Routines
{
    private enum Point
    {
        Frame,
        PhysicsStep,
        EndOfFrame,
    }

    private static readonly List<Routine> Running = [];

    public static Routine? Start(Component owner, IEnumerator steps)
    {
        if (!owner.IsAlive() || !owner.Object.ActiveInHierarchy)
        {
            Log.Error($"a routine can't start on {owner}: its object is inactive");
            return null;
        }
        var routine = new Routine(owner);
        routine.Steps.Push(steps);
        Running.Add(routine);
        owner.Hooks.HadRoutines = true;
        Advance(routine);
        return routine.Ended ? null : routine;
    }

    public static void Stop(Routine? routine)
    {
        if (routine is not null) routine.Ended = true;
    }

    public static void StopAll(Component owner)
    {
        if (!owner.Hooks.HadRoutines) return;
        for (var i = 0; i < Running.Count; i++)
            if (Running[i].Owner == owner) Running[i].Ended = true;
    }

    public static void Advance() => Step(Point.Frame);

    public static void StepPhysics() => Step(Point.PhysicsStep);

    public static void EndFrame() => Step(Point.EndOfFrame);

    public static void Clear() => Running.Clear();

    private static void Step(Point point)
    {
        // Routines that start meanwhile have already run their first step.
        var count = Running.Count;
        for (var i = 0; i < count; i++)
        {
            var routine = Running[i];
            if (!routine.Ended && Due(routine, point)) Advance(routine);
        }
        if (point == Point.EndOfFrame) Running.RemoveAll(static routine => routine.Ended);
    }

    private static bool Due(Routine routine, Point point) => routine.Waiting switch
    {
        WaitForPhysicsStep => point == Point.PhysicsStep,
        WaitForEndOfFrame => point == Point.EndOfFrame,
        _ when point != Point.Frame || routine.LastFrame == Time.Frame => false,
        WaitSeconds => Time.Scale > 0 && Time.Now >= routine.Until,
        WaitRealSeconds => Time.RealNow >= routine.Until,
        Wait wait => IsOver(routine, wait),
        _ => true,
    };

    /// <summary>If a wait throws, it counts as over, so that the routine can still clean up.</summary>
    private static bool IsOver(Routine routine, Wait wait)
    {
        try
        {
            return !wait.KeepWaiting;
        }
        catch (Exception failure)
        {
            Log.Exception(failure, routine.Owner);
            return true;
        }
    }

    /// <summary>Runs the routine until it waits or ends. A nested sequence runs its first step immediately.</summary>
    private static void Advance(Routine routine)
    {
        routine.LastFrame = Time.Frame;
        while (!routine.Ended)
        {
            var steps = routine.Steps.Peek();
            bool more;
            try
            {
                more = steps.MoveNext();
            }
            catch (Exception failure)
            {
                Log.Exception(failure, routine.Owner);
                routine.Ended = true;
                return;
            }
            if (routine.Ended) return;
            if (!more)
            {
                routine.Steps.Pop();
                routine.Ended = routine.Steps.Count == 0;
                continue;
            }
            if (steps.Current is IEnumerator inner)
            {
                routine.Steps.Push(inner);
                continue;
            }
            routine.Waiting = steps.Current;
            if (routine.Waiting is WaitSeconds scaled) routine.Until = Time.Now + scaled.Seconds;
            else if (routine.Waiting is WaitRealSeconds real) routine.Until = Time.RealNow + real.Seconds;
            else if (routine.Waiting is Wait wait) Guard.Run(wait, static wait => wait.Begin());
            return;
        }
    }
}
