/*
 * Empties the rosters of effects and trails at Begin and registers one step per frame that
 * advances both.
 */
namespace Engine;

/// <summary>Moves all particles and trails, once per frame.</summary>
internal static class ParticleLoop
{
    public static readonly Roster<ParticleSystem> Systems = new();

    public static readonly Roster<TrailRenderer> Trails = new();

    public static void Begin()
    {
        Systems.Clear();
        Trails.Clear();
        ParticlePainter.Forget();
        FrameLoop.Add(FramePhase.Particles, static () =>
        {
            // Effects go first, because a trail copies IsPlaying from the effect beside it.
            Systems.Run(static system => system.Step(system.OnCanvas ? AnimationLoop.RealDelta : Time.Delta));
            Trails.Run(static trail => trail.Step(Time.Delta));
        });
    }
}
