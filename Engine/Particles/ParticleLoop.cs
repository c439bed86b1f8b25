namespace Engine;

/// <summary>Moves all particles and trails, once per frame.</summary>
internal static class ParticleLoop
{
    public static readonly Roster<ParticleSystem> Systems = new();

    public static void Begin()
    {
        Systems.Clear();
        FrameLoop.Add(FramePhase.Particles, static () => Systems.Run(static system => system.Step(system.OnCanvas ? AnimationLoop.RealDelta : Time.Delta)));
    }
}
