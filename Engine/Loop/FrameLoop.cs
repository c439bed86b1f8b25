/*
 * Drives a frame: Step advances the clock, then runs the facilities phase by phase with component
 * hooks, tasks and routines between them, and ends with drawing and cleanup. Facilities holds one
 * list for each FramePhase, indexed by the enum's value, which Add and Remove change and Run goes
 * through. Time not yet simulated stays in _untilStep from one frame to the next.
 */
using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>Runs the frames, each in the same order.</summary>
public static class FrameLoop
{
    private static readonly List<Action>[] Facilities = BuildFacilities();
    private static float _untilStep;

    /// <summary>The time since the last physics step as a fraction of a step, with which positions are interpolated.</summary>
    public static float StepFraction => _untilStep / Time.PhysicsStep;

    /// <summary>Facilities of one phase run in the order in which they were added.</summary>
    public static void Add(FramePhase phase, Action facility) => Facilities[(int)phase].Add(facility);

    public static void Remove(FramePhase phase, Action facility) => Facilities[(int)phase].Remove(facility);

    /// <summary>Runs one whole frame that is so many real seconds long.</summary>
    public static void Step(float seconds)
    {
        FrameTimings.Begin();
        // Must come before the phases and hooks, since StepPhysics and whatever else reads
        // Time.Delta would otherwise see the last frame's value.
        Time.Advance(seconds);
        MainThread.RunPosted();
        Run(FramePhase.Window);
        Run(FramePhase.Input);

        StartPoint();
        Run(FramePhase.Agents);
        StepPhysics();

        StartPoint();
        HookLists.Run(HookKinds.Updating, static c => c.Updating());
        Contexts.Tick();
        Run(FramePhase.Ticks);

        Tasks.Advance();
        Routines.Advance();
        StartPoint();
        Run(FramePhase.Tweens);
        Run(FramePhase.Animation);
        Run(FramePhase.Particles);

        StartPoint();
        HookLists.Run(HookKinds.LateUpdating, static c => c.LateUpdating());
        Run(FramePhase.Constraints);
        Run(FramePhase.Layout);
        Window.Draw(DrawAll);

        // Comes after Window.Draw, so this frame's picture is made before anything is unloaded or
        // destroyed here.
        Routines.EndFrame();
        Scenes.RunUnloads();
        Destruction.Run();
        HookLists.Tidy();
        FrameTimings.End();
    }

    internal static void Reset()
    {
        // Drops the leftover time and all facilities but keeps the lists, so facilities have to be
        // added again before the next Step.
        _untilStep = 0;
        foreach (var facilities in Facilities) facilities.Clear();
    }

    /// <summary>Services start first, so that they are running when a Starting hook uses them.</summary>
    private static void StartPoint()
    {
        Contexts.StartNew();
        HookLists.RunStarts();
    }

    private static readonly Action DrawAll = static () =>
    {
        Run(FramePhase.RenderTargets);
        Run(FramePhase.RenderWorld);
        Run(FramePhase.RenderPanels);
        Run(FramePhase.RenderCanvas);
        HookLists.Run(HookKinds.DrawingOverlay, static c => c.DrawingOverlay());
        Run(FramePhase.RenderOverlay);
    };

    private static void StepPhysics()
    {
        // A step is 1/30 s. A delta of 0.04 runs one step and leaves 0.0067, a StepFraction of
        // 0.2; the next 0.04 makes 0.0467, one step again, and leaves 0.0133, or 0.4. A delta of
        // 0.01 from zero runs none.
        _untilStep += Time.Delta;
        while (_untilStep >= Time.PhysicsStep)
        {
            _untilStep -= Time.PhysicsStep;
            Run(FramePhase.BeforeStep);
            HookLists.Run(HookKinds.Stepping, static c => c.Stepping());
            Run(FramePhase.PhysicsStep);
            Routines.StepPhysics();
        }
        // Has to follow the loop: only now is the rest below one step, and StepFraction below 1.
        Run(FramePhase.AfterSteps);
    }

    private static void Run(FramePhase phase)
    {
        var facilities = Facilities[(int)phase];
        // The count is read anew each round, so a facility added to this phase while it runs is
        // still called in the same run.
        for (var i = 0; i < facilities.Count; i++)
        {
            try
            {
                facilities[i]();
            }
            catch (Exception failure) when (failure is not WindowException)
            {
                // One failure is logged and the next facility still runs. A WindowException isn't
                // caught here and leaves Run.
                Log.Exception(failure, facilities[i].Target);
            }
        }
    }

    private static List<Action>[] BuildFacilities()
    {
        // The length fits as an index range because FramePhase numbers its values from 0 without
        // gaps.
        var facilities = new List<Action>[Enum.GetValues<FramePhase>().Length];
        for (var i = 0; i < facilities.Length; i++) facilities[i] = [];
        return facilities;
    }
}
