using System;

namespace Engine;

/// <summary>Steps all that plays clips, once per frame.</summary>
internal static class AnimationLoop
{
    public static readonly Roster<TimelinePlayer> Timelines = new();
    public static readonly Roster<Animator> Animators = new();
    public static readonly Roster<ClipPlayer> ClipPlayers = new();

    /// <summary>
    /// The time that a frame may advance animations. It is limited, so that a motion doesn't seem to jump to its end after a
    /// long frame.
    /// </summary>
    public static float RealDelta => MathF.Min(Time.RealDelta, Time.LongestFrame);

    public static void Begin()
    {
        Timelines.Clear();
        Animators.Clear();
        ClipPlayers.Clear();
        FrameLoop.Add(FramePhase.Animation, Step);
        FrameLoop.Add(FramePhase.Constraints, PoseNew);
    }

    private static void Step()
    {
        Timelines.Run(static timeline => timeline.Step(Time.Delta));
        Animators.Run(static animator =>
        {
            var delta = animator.UpdateMode == AnimatorUpdateMode.Scaled ? Time.Delta : RealDelta;
            if (delta > 0 || !animator.Posed) animator.Step(delta * animator.Speed);
        });
        ClipPlayers.Run(static player => player.Step(player.UpdateMode == AnimatorUpdateMode.Scaled ? Time.Delta : RealDelta));
    }

    /// <summary>What was switched on since then must not show a frame without a pose.</summary>
    private static void PoseNew() => Animators.Run(static animator =>
    {
        if (!animator.Posed) animator.Step(0);
    });
}
